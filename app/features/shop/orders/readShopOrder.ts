import { type BaseController, quietly, type RequestVisibility } from '../../../core/BaseController'
import { OrderDetailModel } from '../../../records/shop'

export const readShopOrder = (controller: BaseController<any>, orderSn: string, options: RequestVisibility = {}) =>
  controller.getRequest(OrderDetailModel, `/appapi/mallUser/order/${encodeURIComponent(orderSn)}`, options)

/** Returns the order if `matches` accepts it, or null. This tells whether a change was made whose response was lost. */
export async function findOrder(controller: BaseController<any>, orderSn: string, matches: (order: OrderDetailModel) => boolean) {
  const { result: order } = await readShopOrder(controller, orderSn, quietly)
  return order && matches(order) ? order : null
}
