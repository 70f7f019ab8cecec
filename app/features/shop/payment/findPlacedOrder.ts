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
  /** The result of `loadNewestUnpaidOrderSn` before the order, or undefined if that had not loaded. */
  newestBefore?: string | null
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
 * Finds the order after a lost response. Its price may have changed, so the price is compared only if `newestBefore` is unknown:
 * then nothing else tells the order from an older one of the same goods.
 */
export async function findPlacedOrder(controller: BaseController<any>, orderData: OrderData): Promise<OrderDetailModel | null> {
  const orderSn = await loadNewestUnpaidOrderSn(controller)
  const matches = ({ items, realPrice, message, consignee, mobile, consigneeAddress }: OrderDetailModel) =>
    contentOf(items) === contentOf(orderData.goods) &&
    (orderData.newestBefore !== undefined || realPrice === orderData.price) &&
    (message ?? '') === orderData.message &&
    consignee === orderData.address.name &&
    mobile === orderData.address.tel &&
    consigneeAddress === orderData.address.wholeAddressInfo
  return orderSn && orderSn !== orderData.newestBefore ? findOrder(controller, orderSn, matches) : null
}
