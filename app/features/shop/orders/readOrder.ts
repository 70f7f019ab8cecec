import { type BaseController, type Manner, quietly } from '../../../core/BaseController'
import { OrderDetailModel } from '../../../records/shop'

export const readOrder = (controller: BaseController<any>, orderSn: string, options: Manner = {}) =>
  controller.getRequest(OrderDetailModel, `/appapi/mallUser/order/${encodeURIComponent(orderSn)}`, options)

/** The order, if it looks like this: where the answer to a change gets lost, that tells whether it was made. */
export async function findOrder(controller: BaseController<any>, orderSn: string, isIt: (order: OrderDetailModel) => boolean) {
  const { result: order } = await readOrder(controller, orderSn, quietly)
  return order && isIt(order) ? order : null
}
