import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { bind } from '../../../../ui/fields/bind'
import { FieldFrame } from '../../../../ui/fields/FieldFrame'
import { Input } from '../../../../ui/fields/Input'
import { RejectCustomerController } from './RejectCustomerController'
import styles from './RejectCustomerPage.module.css'

/** Asks why a visit is rejected, or how it ended. */
export const RejectCustomerPage = observer(function RejectCustomerPage() {
  const controller = useController(RejectCustomerController)
  return (
    <BasePage
      title={controller.args.isReject ? '驳回' : '结束外访'}
      background="var(--surface)"
      bottom={<SendButton text="确定" send={controller.send} />}
    >
      <FieldFrame className={styles.opinion}>
        <Input {...bind(controller.form, 'remark')} hintText="请输入审批意见" minLines={3} maxLines={10} />
      </FieldFrame>
    </BasePage>
  )
})
