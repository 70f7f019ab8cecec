import { type BaseController, quietly } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

type GoodsId = number | bigint | string
const path = '/appapi/mallUser/favorite'

/** Whether goods are among the user's favourites; null if loading fails. */
export async function readIsFavourite(controller: BaseController<any>, goodsId: GoodsId): Promise<boolean | null> {
  return (await controller.getRequest(any, `${path}/ifLike/${goodsId}`, quietly)).dataBool
}

/** Adds goods to the favourites, or removes them. Resolves to whether that succeeded. */
export function setFavourite(controller: BaseController<any>, goodsId: GoodsId, willBeFavourite: boolean): Promise<boolean> {
  const [operation, doneText] = willBeFavourite ? ['add', '收藏成功'] : ['dislike', '取消收藏成功']
  const hasHappened = async () => (await readIsFavourite(controller, goodsId)) === willBeFavourite
  return controller.submit(`${path}/${operation}/${goodsId}`, { subject: `like ${goodsId}`, hasHappened }, doneText)
}
