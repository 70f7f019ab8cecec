import type { BaseController } from '../../../core/BaseController'
import { createTopRouteCheck } from '../../../core/pages/navigator'
import { decimalText } from '../../../records/mapping'
import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { changeOrder, type OrderId, readMarketOrder } from './changeOrder'
import { isBeingRefunded, marketOrderStatuses } from './marketOrderState'

const question = '请确认对方是否完成您的委托，“确认付款”后金额将支付给您的应征者'

const refundWarning = '您的退款申请还在审核中，确认完成后将不再退款。'

function questionText(order: OrderDetailBillEntity) {
  const { lawNickname, paidAmount } = order
  const paymentText = `应征者：${lawNickname ?? '-'}\n金额：${paidAmount === null ? '-' : decimalText(paidAmount)}元`
  return `${isBeingRefunded(order) ? refundWarning : ''}${question}\n${paymentText}`
}

/** Releases the money to the lawyer, after the user has confirmed the name and the amount. Resolves to whether that succeeded. */
export const confirmCompletion = (controller: BaseController<any>, id: OrderId): Promise<boolean> =>
  changeOrder(controller, id, {
    path: '/appapi/lawMarketOrder/completedOrder',
    confirm: async () => {
      const isOnTop = createTopRouteCheck()
      const { result: order } = await readMarketOrder(controller, id)
      if (!order || !isOnTop()) return false
      return showSelectDialogNew(questionText(order), { title: '确认完成', titleColor: 'var(--red)', isDangerous: true })
    },
    isDone: ({ orderStatus }) => orderStatus === marketOrderStatuses.done,
  })
