import type { BaseController } from '../../../core/BaseController'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { changeOrder, type OrderId } from './changeOrder'
import { statuses } from './orderState'

/** Releases the money to the lawyer, once the user is sure. Answers whether that is done. */
export async function confirmCompletion(controller: BaseController<any>, id: OrderId): Promise<boolean> {
  const isSure = await showSelectDialogNew('请确认对方是否完成您的委托，“确认付款”后金额将支付给您的应征者', {
    title: '确认完成',
    titleColor: 'var(--red)',
  })
  return (
    isSure &&
    changeOrder(controller, id, {
      path: '/appapi/lawMarketOrder/completedOrder',
      isDone: ({ orderStatus }) => orderStatus === statuses.done,
    })
  )
}
