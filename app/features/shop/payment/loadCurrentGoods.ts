import { type BaseController, quietly } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { GoodsListModel, GoodsModelAndSku } from '../../../records/shop'
import type { ConfirmOrderArguments } from '../shared/arguments'

/** In fen. */
export const totalPriceOf = (goods: GoodsListModel[]) => goods.reduce((sum, { price, count }) => sum + (price || 0) * (count ?? 0), 0)

/** Returns the ordered goods with their current prices, or null if loading fails. */
export async function loadCurrentGoods(
  controller: BaseController<any>,
  orderedGoods: ConfirmOrderArguments,
): Promise<GoodsListModel[] | null> {
  if ('cartRows' in orderedGoods) {
    const { result } = await controller.getRequest(list(GoodsListModel), '/appapi/mallUser/cart/queryByUser', quietly)
    return result && orderedGoods.cartRows.map((row) => result.find(({ id }) => id === row.id) ?? row)
  }
  const { idGoods, idSku } = orderedGoods.product
  const { result } = await controller.getRequest(GoodsModelAndSku, `/appapi/mallGoods/${idGoods}`, quietly)
  const currentGoods = result?.sku?.list.find(({ id }) => id === idSku) ?? result?.goods
  return currentGoods ? [{ ...orderedGoods.product, price: currentGoods.price }] : null
}
