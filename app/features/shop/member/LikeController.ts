import { reaction } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { PagedList } from '../../../core/lists/PagedList'
import type { BaseResponse } from '../../../core/requests/BaseResponse'
import { list } from '../../../records/mapping'
import { GoodsModel } from '../../../records/shop'
import { setFavourite } from '../shared/favourites'

export const goodsIdOf = ({ idGoods, id }: GoodsModel) => idGoods ?? id

export class LikeController extends BaseController {
  readonly goods = this.attachList(new PagedList<GoodsModel>(Number.POSITIVE_INFINITY, () => this.read(), { hasMore: () => false }))

  override onInit() {
    // Refreshes the list when the user returns, because goods can also be removed from the favourites on their own pages.
    const refreshUnlessCovered = (isCovered: boolean) => isCovered || void this.goods.refreshInPlace()
    this.addCleanup(reaction(() => this.isCovered, refreshUnlessCovered))
  }

  /** If a response has no data, the old list stays. */
  private async read(): Promise<BaseResponse<GoodsModel[]>> {
    const response = await this.getRequest(list(GoodsModel), '/appapi/mallUser/favorite/list', quietly)
    return response.map((goods) => goods ?? this.goods.rows)
  }

  cancelFavorite = async (goods: GoodsModel) => {
    if (await setFavourite(this, goodsIdOf(goods) ?? '', false)) await this.goods.refreshInPlace()
  }
}
