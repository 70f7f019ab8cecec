import type { BaseController, Manner } from '../../../core/BaseController'
import { OrderDetailModel } from '../../../records/shop'

export const readOrder = (controller: BaseController<any>, orderSn: string, options: Manner = {}) =>
  controller.getRequest(OrderDetailModel, `/appapi/mallUser/order/${encodeURIComponent(orderSn)}`, options)
