import type { BaseController } from '../../../../core/BaseController'
import type { PagedList } from '../../../../core/lists/PagedList'
import { showErrorToast } from '../../../../core/pages/toast'
import { any } from '../../../../records/mapping'
import { type GoodsModel, HotEntity, type OrderModel, OrderPageEntity } from '../../../../records/shop'

export const goodsIdOf = ({ idGoods, id }: GoodsModel) => idGoods ?? id

/** Products and orders that can be sent to the shop's customer service. The back end creates their cards. */
export class ShopItems {
  readonly goods: PagedList<GoodsModel, any>
  readonly orders: PagedList<OrderModel, any>

  constructor(private readonly controller: BaseController<any>) {
    this.goods = controller.pagesOf(HotEntity, '/appapi/mallGoods/search', { method: 'get' })
    this.orders = controller.pagesOf(OrderPageEntity, '/appapi/mallUser/order/getOrders', { method: 'get' })
  }

  /** Returns false if the product has no id. Does not wait for the response, because the product's card appears in the chat. */
  sendGoods(goods: GoodsModel): boolean {
    const id = goodsIdOf(goods)
    if (id === null) return showErrorToast('商品信息有误')
    void this.controller.change(any, `/appapi/mallGoods/sendMsg//${id}`)
    return true
  }

  sendOrder({ id }: OrderModel): boolean {
    if (id === null) return showErrorToast('订单信息有误')
    void this.controller.change(any, `/appapi/mallUser/order/sendMsg//${id}`)
    return true
  }
}
