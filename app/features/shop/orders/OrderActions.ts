import type { BaseController } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import type { OrderModel } from '../../../records/shop'
import { awaitedPayments } from '../../../services/payments/AwaitedPayments'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { cancelled, finished, type ShopOrderAction } from '../../../ui/states/shopOrders'
import type { PayArguments } from '../payment/PayController'
import { MallRoutes, shopTabs } from '../shared/MallRoutes'
import { RefreshCart } from '../shared/shopEvents'
import { findOrder } from './readShopOrder'

/** What users can do with their orders, from the list and from the order's own page. */
export class OrderActions {
  constructor(
    private readonly controller: BaseController<any>,
    private readonly onChanged: (order: OrderModel) => unknown,
  ) {}

  do = (action: ShopOrderAction, order: OrderModel): Promise<unknown> => {
    if (!order.orderSn) return Promise.resolve(showErrorToast('订单信息有误'))
    const handlers: Record<ShopOrderAction, () => Promise<unknown>> = {
      pay: () => this.pay(order),
      changeAddress: () => this.changeAddress(order),
      cancel: async () =>
        awaitedPayments.canPayOrChange('shop', order.orderSn!) && this.changeState('确认取消该订单', 'cancel', order, cancelled),
      confirm: () => this.changeState('确认收到该商品？', 'confirm', order, finished),
      buyAgain: () => this.buyAgain(order),
    }
    return handlers[action]()
  }

  /** Refreshes the order afterwards, because it may have been paid, or cancelled elsewhere. */
  private async pay(order: OrderModel) {
    await MallRoutes.pushTo('/pay', { orderNo: order.orderSn!, price: order.realPrice ?? 0 } satisfies PayArguments)
    await this.onChanged(order)
  }

  private async changeAddress(order: OrderModel) {
    if (await MallRoutes.pushTo('/editOrder', order)) await this.onChanged(order)
  }

  private async changeState(question: string, action: 'cancel' | 'confirm', order: OrderModel, targetStatus: number) {
    const orderSn = order.orderSn!
    const hasHappened = async () => (await findOrder(this.controller, orderSn, ({ orderStatus }) => orderStatus === targetStatus)) !== null
    const path = `/appapi/mallUser/order/${action}/${encodeURIComponent(orderSn)}`
    await this.controller.submit(path, { confirm: () => showSelectDialogNew(question, { isDangerous: true }), hasHappened })
    // Also refreshes the order after a rejection, because its status may have changed.
    await this.onChanged(order)
  }

  /** Adds the goods of an order to the cart, and opens the cart. */
  private async buyAgain({ id }: OrderModel) {
    if (id === null) return showErrorToast('订单id为空')
    const isDone = await this.controller.submit(`/appapi/mallUser/cart/addByOrderId/${id}`, { subject: 'cart' })
    RefreshCart.fire('refresh') // the goods may have been added even if the response was lost
    if (isDone && this.controller.isOnTop) MallRoutes.restart(shopTabs.cart)
  }
}
