import { type BaseController, quietly } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Whether goods are among the user's favourites; null where that can't be said. */
export async function readLike(controller: BaseController<any>, goodsId: number | bigint | string): Promise<boolean | null> {
  return (await controller.getRequest(any, `/appapi/mallUser/favorite/ifLike/${goodsId}`, quietly)).dataBool
}
