import type { BaseController } from '../../../core/BaseController'
import { watchPlace } from '../../../core/pages/navigator'
import { refuse } from '../../../core/pages/toast'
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

/** What it costs; null when the user has been told why that can't be said. */
export async function askPrice(controller: BaseController<any>, ordered: Ordered, couponUserId: number | bigint | null = null) {
  const params = { ...wantedOf(ordered), couponUserId }
  const { succeeded, result } = await controller.readByPost(CreateShopOrderEntity, '/appapi/mallUser/order/imputedOrderPrice', { params })
  if (succeeded && !result) refuse('价格计算失败，请稍后重试')
  return result
}

/** Has the back end say what it costs, and opens the order confirmation. Answers false when it was refused. */
export async function confirmOrder(controller: BaseController<any>, ordered: Ordered, isStillHere = watchPlace()): Promise<boolean> {
  const price = await askPrice(controller, ordered)
  if (price && isStillHere()) void MallRoutes.pushTo('/confirmOrder', { ...ordered, price } satisfies ConfirmOrderArguments)
  return price !== null
}

/** What a request is `about` that changes these goods in the cart. */
export const inCart = (idGoods: GoodsListModel['idGoods'], idSku: GoodsListModel['idSku']) => `cart ${idGoods} ${idSku}`
