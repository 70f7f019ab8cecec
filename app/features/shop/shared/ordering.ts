import type { BaseController } from '../../../core/BaseController'
import { watchPlace } from '../../../core/pages/navigator'
import { CreateShopOrderEntity, type GoodsListModel } from '../../../records/shop'
import type { ConfirmOrderArguments, Wanted } from './arguments'
import { MallRoutes } from './MallRoutes'

/** Rows of the cart, or goods that are bought at once: with the id of the goods, of what was chosen, and the count. */
type Ordered = { cartRows: GoodsListModel[] } | { product: GoodsListModel }

export function wantedOf(ordered: Ordered): Wanted {
  if ('cartRows' in ordered) return { goodsId: null, skuId: null, cartIds: ordered.cartRows.map(({ id }) => id), count: null }
  const { idGoods, idSku, count } = ordered.product
  return { goodsId: idGoods, skuId: idSku, cartIds: null, count }
}

export const askPrice = (controller: BaseController<any>, ordered: Ordered, couponUserId: number | bigint | null = null) =>
  controller.postRequest(CreateShopOrderEntity, '/appapi/mallUser/order/imputedOrderPrice', {
    params: { ...wantedOf(ordered), couponUserId },
  })

/** Has the back end say what it costs, and opens the order confirmation. Answers false when it was refused. */
export async function confirmOrder(controller: BaseController<any>, ordered: Ordered, isStillHere = watchPlace()): Promise<boolean> {
  const { result: price } = await askPrice(controller, ordered)
  if (price && isStillHere()) void MallRoutes.pushTo('/confirmOrder', { ...ordered, price } satisfies ConfirmOrderArguments)
  return price !== null
}
