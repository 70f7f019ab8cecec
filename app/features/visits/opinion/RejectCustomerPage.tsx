import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController, useRoute } from '../../../core/NavigatorView'
import { navigator } from '../../../core/navigator'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { FieldFrame } from '../../../ui/fields/FieldFrame'
import { Input } from '../../../ui/fields/Input'
import { RejectCustomerController } from './RejectCustomerController'
import styles from './RejectCustomerPage.module.css'

/** Takes down why a visit is rejected, or how it ended. */
export const RejectCustomerPage = observer(function RejectCustomerPage() {
  const route = useRoute()
  const controller = useController(RejectCustomerController)
  const send = async () => {
    if (await controller.send()) navigator.close(route, true)
  }
  return (
    <BasePage title={controller.args.isReject ? '驳回' : '结束外访'} background="var(--surface)">
      <div className={styles.page}>
        <FieldFrame className={styles.opinion}>
          <Input {...bind(controller.form, 'remark')} hintText="请输入审批意见" minLines={3} maxLines={10} />
        </FieldFrame>
        <div className={styles.bottom}>
          <CustomButton text="确定" onTap={send} />
        </div>
      </div>
    </BasePage>
  )
})
