import type { BaseController } from '../../../../core/BaseController'
import type { PagedList } from '../../../../core/lists/PagedList'
import { refuse } from '../../../../core/pages/toast'
import { any } from '../../../../records/mapping'
import { type GoodsModel, HotEntity, type OrderModel, OrderPageEntity } from '../../../../records/shop'

export const goodsIdOf = ({ idGoods, id }: GoodsModel) => idGoods ?? id

/** What can be sent into a chat with the shop's customer service. The back end makes the card of it. */
export class ShopOffers {
  readonly goods: PagedList<GoodsModel, any>
  readonly orders: PagedList<OrderModel, any>

  constructor(private readonly controller: BaseController<any>) {
    this.goods = controller.pagesOf(HotEntity, '/appapi/mallGoods/search', { method: 'get' })
    this.orders = controller.pagesOf(OrderPageEntity, '/appapi/mallUser/order/getOrders', { method: 'get' })
  }

  /** Answers whether there is something to send; how it ends, the chat shows. */
  sendGoods(goods: GoodsModel): boolean {
    const id = goodsIdOf(goods)
    if (id === null) return refuse('商品信息有误')
    void this.controller.change(any, `/appapi/mallGoods/sendMsg//${id}`)
    return true
  }

  sendOrder({ id }: OrderModel): boolean {
    if (id === null) return refuse('订单信息有误')
    void this.controller.change(any, `/appapi/mallUser/order/sendMsg//${id}`)
    return true
  }
}
