import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { GroupRemarkController } from './GroupRemarkController'
import styles from './GroupRemarkPage.module.css'

/** A remark on a group, visible only to the staff who serve it. */
export const GroupRemarkPage = observer(function GroupRemarkPage() {
  const { form, addRemark } = useController(GroupRemarkController)
  return (
    <BasePage title="群备注" bottom={<SendButton text="确定" send={addRemark} />}>
      <RowCards>
        <FieldCard>
          <FormRows form={form} />
          <p className={styles.note}>群聊的备注仅服务人员可见</p>
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})
