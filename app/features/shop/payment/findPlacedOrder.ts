import { type BaseController, quietly } from '../../../core/BaseController'
import { type GoodsListModel, type OrderDetailModel, OrderPageEntity, type ShippingAddressModel } from '../../../records/shop'
import { unpaid } from '../../../ui/states/shopOrders'
import { findOrder } from '../orders/readOrder'

interface Placed {
  goods: GoodsListModel[]
  address: ShippingAddressModel
  message: string
  /** In fen. */
  price: number | null
}

const linesOf = (goods: GoodsListModel[] | null) =>
  goods
    ?.map(({ idGoods, idSku, count }) => `${idGoods} ${idSku} ${count}`)
    .sort()
    .join()

/** The user's newest unpaid order, if it is this one to the letter: the answer to placing it got lost. */
export async function findPlacedOrder(controller: BaseController<any>, placed: Placed): Promise<OrderDetailModel | null> {
  const params = { orderStatus: unpaid, pageNum: 1, pageSize: 1 }
  const { result } = await controller.getRequest(OrderPageEntity, '/appapi/mallUser/order/getOrders', { params, ...quietly })
  const { orderSn } = result?.records?.[0] ?? {}
  const isIt = ({ items, realPrice, message, consignee, mobile, consigneeAddress }: OrderDetailModel) =>
    linesOf(items) === linesOf(placed.goods) &&
    realPrice === placed.price &&
    (message ?? '') === placed.message &&
    consignee === placed.address.name &&
    mobile === placed.address.tel &&
    consigneeAddress === placed.address.wholeAddressInfo
  return orderSn ? findOrder(controller, orderSn, isIt) : null
}
