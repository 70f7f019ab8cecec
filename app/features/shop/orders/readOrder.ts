import type { BaseController, PageRequestOptions } from '../../../core/BaseController'
import { OrderDetailModel } from '../../../records/shop'

export const readOrder = (controller: BaseController<any>, orderSn: string, options: PageRequestOptions<OrderDetailModel> = {}) =>
  controller.getRequest(OrderDetailModel, `/appapi/mallUser/order/${encodeURIComponent(orderSn)}`, options)
