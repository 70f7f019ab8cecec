import type { BaseController } from '../../../core/BaseController'
import { createTopRouteCheck } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { CreateShopOrderEntity, type GoodsListModel } from '../../../records/shop'
import type { ConfirmOrderArguments, OrderRequest } from './arguments'
import { MallRoutes } from './MallRoutes'

/** Rows of the cart, or one product, which needs `idGoods`, `idSku` and `count`. */
type OrderedGoods = { cartRows: GoodsListModel[] } | { product: GoodsListModel }

export function orderRequestOf(orderedGoods: OrderedGoods): OrderRequest {
  if ('cartRows' in orderedGoods) return { goodsId: null, skuId: null, cartIds: orderedGoods.cartRows.map(({ id }) => id), count: null }
  const { idGoods, idSku, count } = orderedGoods.product
  return { goodsId: idGoods, skuId: idSku, cartIds: null, count }
}

/** Loads the price of an order. Null on failure, which is shown to the user. */
export async function loadPrice(controller: BaseController<any>, orderedGoods: OrderedGoods, couponUserId: number | bigint | null = null) {
  const params = { ...orderRequestOf(orderedGoods), couponUserId }
  const { succeeded, result } = await controller.readByPost(CreateShopOrderEntity, '/appapi/mallUser/order/imputedOrderPrice', { params })
  if (succeeded && !result) showErrorToast('价格计算失败，请稍后重试')
  return result
}

/** Loads the price and opens the order confirmation, unless the user has left. Resolves to false if there is no price. */
export async function openOrderConfirmation(
  controller: BaseController<any>,
  orderedGoods: OrderedGoods,
  isStillHere = createTopRouteCheck(),
): Promise<boolean> {
  const price = await loadPrice(controller, orderedGoods)
  if (price && isStillHere()) void MallRoutes.pushTo('/confirmOrder', { ...orderedGoods, price } satisfies ConfirmOrderArguments)
  return price !== null
}

/** For the request option `subject`, which names what a request changes: here, these goods in the cart. */
export const cartItemSubject = (idGoods: GoodsListModel['idGoods'], idSku: GoodsListModel['idSku']) => `cart ${idGoods} ${idSku}`
