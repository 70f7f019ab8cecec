import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { decimalText } from '../../../records/mapping'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { ActionButtons } from '../shared/ActionButtons'
import { LawyerDetails } from '../shared/LawyerDetails'
import { marketOrderStatuses } from '../shared/marketOrderState'
import { SafetyNotice } from '../shared/SafetyNotice'
import type { MarketOrderAction } from './actionsFor'
import { BillOrderDetailController } from './BillOrderDetailController'
import styles from './BillOrderDetailPage.module.css'
import { MarketOrderFacts } from './MarketOrderFacts'
import { Participants } from './Participants'
import { ProgressBar } from './ProgressBar'

const actionNames: Record<MarketOrderAction, string> = {
  offer: '应征',
  takeBackOffer: '取消应征',
  revoke: '撤单',
  keep: '取消撤销',
  complete: '确认完成',
  refund: '申请退款',
  complain: '投诉',
}

export const BillOrderDetailPage = observer(function BillOrderDetailPage() {
  const controller = useController(BillOrderDetailController)
  const { order, source, actions } = controller
  const isBeingRevoked = order?.orderStatus === marketOrderStatuses.beingRevoked
  const buttons = actions.map((action, index) => (
    <CustomButton key={action} text={actionNames[action]} kind={index ? 'outline' : 'primary'} onTap={() => controller.runAction(action)} />
  ))
  return (
    <BasePage
      title={isBeingRevoked ? '撤单审核中' : '订单详情'}
      top={<SafetyNotice>{isBeingRevoked ? '撤单审核已提交，2个工作日内完成审核' : undefined}</SafetyNotice>}
      bottom={buttons.length > 0 && <ActionButtons>{buttons}</ActionButtons>}
    >
      {order ? <Sections controller={controller} /> : <DataPlaceholder source={source} />}
    </BasePage>
  )
})

/** Once a lawyer is hired, the publisher sees the lawyer instead of the details of the order. */
const Sections = observer(function Sections({ controller }: { controller: BillOrderDetailController }) {
  const order = controller.order!
  const isHired = order.isSelf && (order.orderStatus === marketOrderStatuses.underWay || order.orderStatus === marketOrderStatuses.done)
  return (
    <div className={styles.sections}>
      <ProgressBar order={order} />
      {isHired ? (
        <LawyerDetails lawyer={order} price={decimalText(order.price ?? 0)} />
      ) : (
        <>
          <Participants order={order} onOpenApplicants={controller.openApplicants} />
          <MarketOrderFacts order={order} />
        </>
      )}
    </div>
  )
})
