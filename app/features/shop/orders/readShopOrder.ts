import { type BaseController, quietly, type RequestVisibility } from '../../../core/BaseController'
import { OrderDetailModel } from '../../../records/shop'

export const readShopOrder = (controller: BaseController<any>, orderSn: string, options: RequestVisibility = {}) =>
  controller.getRequest(OrderDetailModel, `/appapi/mallUser/order/${encodeURIComponent(orderSn)}`, options)

/** Returns the order if `matches` accepts it, otherwise null. After a lost response, this shows whether the order was changed. */
export async function findOrder(controller: BaseController<any>, orderSn: string, matches: (order: OrderDetailModel) => boolean) {
  const { result: order } = await readShopOrder(controller, orderSn, quietly)
  return order && matches(order) ? order : null
}
