import { type BaseController, quietly } from '../../../../core/BaseController'
import { PagedList } from '../../../../core/lists/PagedList'
import { refuse } from '../../../../core/pages/toast'
import { any } from '../../../../records/mapping'
import { type GoodsModel, HotEntity, type OrderModel, OrderPageEntity } from '../../../../records/shop'

const pageSize = 10
const inCommonEnvelope = { home: true, ...quietly }
export const goodsIdOf = ({ idGoods, id }: GoodsModel) => idGoods ?? id

/** What can be sent into a chat with the shop's customer service. The back end makes the card of it. */
export class ShopOffers {
  readonly goods = new PagedList(
    pageSize,
    (params) => this.controller.getRequest(HotEntity, '/appapi/mallGoods/search', { params, ...inCommonEnvelope }),
    { rows: ({ data, records }) => data ?? records, hasMore: ({ hasNext }) => hasNext === true },
  )
  readonly orders = new PagedList(
    pageSize,
    (params) => this.controller.getRequest(OrderPageEntity, '/appapi/mallUser/order/getOrders', { params, ...inCommonEnvelope }),
    { rows: ({ records }) => records, hasMore: ({ hasNext }) => hasNext === true },
  )

  constructor(private readonly controller: BaseController<any>) {}

  /** Answers whether there is something to send; how it ends, the chat shows. */
  sendGoods(goods: GoodsModel): boolean {
    const id = goodsIdOf(goods)
    if (id === null) return refuse('商品信息有误')
    void this.controller.postRequest(any, `/appapi/mallGoods/sendMsg//${id}`, { once: true })
    return true
  }

  sendOrder({ id }: OrderModel): boolean {
    if (id === null) return refuse('订单信息有误')
    void this.controller.postRequest(any, `/appapi/mallUser/order/sendMsg//${id}`, { once: true })
    return true
  }
}
