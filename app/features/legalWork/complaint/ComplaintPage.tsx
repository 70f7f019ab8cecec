import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import { ComplaintController } from './ComplaintController'
import styles from './ComplaintPage.module.css'

/** Complains about a member of a group. */
export const ComplaintPage = observer(function ComplaintPage() {
  const { title, form, submitComplain } = useController(ComplaintController)
  return (
    <BasePage title={title} background="var(--surface)" bottom={<SendButton text="提交" send={submitComplain} />}>
      <div className={styles.content}>
        <h2>问题描述</h2>
        <FieldFrame className={styles.field}>
          <Input {...bind(form, 'content')} hintText="请描述您遇到的问题" minLines={5} maxLines={7} />
        </FieldFrame>
      </div>
    </BasePage>
  )
})
