import { BaseController, quietly } from '../../../core/BaseController'
import { PagedList } from '../../../core/lists/PagedList'
import type { BaseResponse } from '../../../core/requests/BaseResponse'
import { list } from '../../../records/mapping'
import { GoodsModel } from '../../../records/shop'
import { readLike } from '../shared/readLike'

export const goodsIdOf = ({ idGoods, id }: GoodsModel) => idGoods ?? id

export class LikeController extends BaseController {
  readonly goods = new PagedList<GoodsModel>(Number.POSITIVE_INFINITY, () => this.read(), { hasMore: () => false })

  /** An answer without data is no news of them. */
  private async read(): Promise<BaseResponse<GoodsModel[]>> {
    const answer = await this.getRequest(list(GoodsModel), '/appapi/mallUser/favorite/list', quietly)
    return answer.map((goods) => goods ?? this.goods.rows)
  }

  cancelFavorite = async (goods: GoodsModel) => {
    const id = goodsIdOf(goods) ?? ''
    const hasHappened = async () => (await readLike(this, id)) === false
    const path = `/appapi/mallUser/favorite/dislike/${id}`
    if (await this.submit(path, { meaning: 'off', hasHappened }, '取消收藏成功')) await this.goods.refreshInPlace()
  }
}
