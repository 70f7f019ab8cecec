import type { BaseController } from '../../../core/BaseController'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { changeOrder, type OrderId } from './changeOrder'
import { statuses } from './orderState'

const question = '请确认对方是否完成您的委托，“确认付款”后金额将支付给您的应征者'

const duringRefund = '您的退款申请还在审核中，确认完成后将不再退款。'

/** Releases the money to the lawyer, once the user is sure. Answers whether that is done. */
export const confirmCompletion = (controller: BaseController<any>, id: OrderId, { isRefunding = false } = {}): Promise<boolean> =>
  changeOrder(controller, id, {
    path: '/appapi/lawMarketOrder/completedOrder',
    asks: () => showSelectDialogNew((isRefunding ? duringRefund : '') + question, { title: '确认完成', titleColor: 'var(--red)' }),
    isDone: ({ orderStatus }) => orderStatus === statuses.done,
  })
