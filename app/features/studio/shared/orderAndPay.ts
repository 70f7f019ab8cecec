import type { BaseController } from '../../../core/BaseController'
import { createTopRouteCheck, pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { CreateOrderEntity } from '../../../records/orders'
import { awaitedPayments } from '../../../services/payments/AwaitedPayments'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

/** Orders something that the studio sells, and opens its payment. */
export async function orderAndPay(controller: BaseController<any>, path: string, params: object) {
  // An earlier payment may not be confirmed yet.
  if (awaitedPayments.find('studio') && !(await showSelectDialogNew('上一笔支付结果确认中，确定再次下单？'))) return
  const isOnTop = createTopRouteCheck()
  const { succeeded, result } = await controller.change(CreateOrderEntity, path, { params })
  if (succeeded && !result?.orderNo) showErrorToast('下单失败，请稍后重试')
  else if (succeeded && isOnTop()) void pushNamed('/huManPay', { args: result })
}
