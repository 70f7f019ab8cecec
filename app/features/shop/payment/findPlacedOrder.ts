import { type BaseController, quietly } from '../../../core/BaseController'
import { type GoodsListModel, type OrderDetailModel, OrderPageEntity, type ShippingAddressModel } from '../../../records/shop'
import { unpaid } from '../../../ui/states/shopOrders'
import { readOrder } from '../orders/readOrder'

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
  if (!orderSn) return null
  const { result: order } = await readOrder(controller, orderSn, quietly)
  const isIt =
    linesOf(order?.items ?? null) === linesOf(placed.goods) &&
    order?.realPrice === placed.price &&
    (order?.message ?? '') === placed.message &&
    order?.consignee === placed.address.name &&
    order?.mobile === placed.address.tel &&
    order?.consigneeAddress === placed.address.wholeAddressInfo
  return isIt ? order : null
}
