import { type BaseController, quietly } from '../../../core/BaseController'
import { type GoodsListModel, type OrderDetailModel, OrderPageEntity, type ShippingAddressModel } from '../../../records/shop'
import { unpaid } from '../../../ui/states/shopOrders'
import { findOrder } from '../orders/readShopOrder'

interface OrderData {
  goods: GoodsListModel[]
  address: ShippingAddressModel
  message: string
  /** In fen. */
  price: number | null
  /** The number of the newest unpaid order before this one was placed. Null if there was none, undefined if unknown. */
  previousOrderSn?: string | null
}

const contentOf = (goods: GoodsListModel[] | null) =>
  goods
    ?.map(({ idGoods, idSku, count }) => `${idGoods} ${idSku} ${count}`)
    .sort()
    .join()

/** The number of the user's newest unpaid order. Null if there is none, undefined if loading fails. */
export async function loadNewestUnpaidOrderSn(controller: BaseController<any>): Promise<string | null | undefined> {
  const params = { orderStatus: unpaid, pageNum: 1, pageSize: 1 }
  const { succeeded, result } = await controller.getRequest(OrderPageEntity, '/appapi/mallUser/order/getOrders', { params, ...quietly })
  return succeeded ? (result?.records?.[0]?.orderSn ?? null) : undefined
}

/**
 * After a lost response, returns the user's newest unpaid order if it has the same goods, recipient and remark, and is not
 * `previousOrderSn`. The price may have changed meanwhile, so it is compared only if `previousOrderSn` is unknown.
 */
export async function findPlacedOrder(controller: BaseController<any>, orderData: OrderData): Promise<OrderDetailModel | null> {
  const orderSn = await loadNewestUnpaidOrderSn(controller)
  const matches = ({ items, realPrice, message, consignee, mobile, consigneeAddress }: OrderDetailModel) =>
    contentOf(items) === contentOf(orderData.goods) &&
    (orderData.previousOrderSn !== undefined || realPrice === orderData.price) &&
    (message ?? '') === orderData.message &&
    consignee === orderData.address.name &&
    mobile === orderData.address.tel &&
    consigneeAddress === orderData.address.wholeAddressInfo
  return orderSn && orderSn !== orderData.previousOrderSn ? findOrder(controller, orderSn, matches) : null
}
