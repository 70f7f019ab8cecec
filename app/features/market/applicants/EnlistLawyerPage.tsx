import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { PayButton } from '../../../ui/payments/PayButton'
import { ActionButtons } from '../shared/ActionButtons'
import { LawyerDetails } from '../shared/LawyerDetails'
import { SafetyNotice } from '../shared/SafetyNotice'
import { EnlistLawyerController } from './EnlistLawyerController'

export const EnlistLawyerPage = observer(function EnlistLawyerPage() {
  const controller = useController(EnlistLawyerController)
  const { lawyer, source } = controller
  return (
    <BasePage title="应征律师" top={<SafetyNotice />} bottom={actionsOf(controller)}>
      {lawyer ? <LawyerDetails lawyer={lawyer} price={String(lawyer.price ?? 0)} /> : <DataPlaceholder source={source} />}
    </BasePage>
  )
})

/** The states of a lawyer's offer, as the back end numbers them. */
const offerStatuses = { open: 0, accepted: 3 }

function actionsOf({ lawyer, payment, hire, completeOrder, refund }: EnlistLawyerController) {
  if (lawyer?.recruitedStatus === offerStatuses.open) {
    return <PayButton text="确认选聘，付款到平台" isAwaited={payment.isAwaited} onTap={hire} />
  }
  if (lawyer?.recruitedStatus !== offerStatuses.accepted) return null
  return (
    <ActionButtons>
      <CustomButton text="确认完成" onTap={completeOrder} />
      <CustomButton text="申请退款" kind="outline" onTap={refund} />
    </ActionButtons>
  )
}
