import { BaseController } from '../../../core/BaseController'
import { list } from '../../../records/mapping'
import { GoodsModel } from '../../../records/shop'

export const goodsIdOf = ({ idGoods, id }: GoodsModel) => idGoods ?? id

export class LikeController extends BaseController {
  readonly goods = this.allOf(list(GoodsModel), '/appapi/mallUser/favorite/list', { method: 'get' })

  override onInit() {
    void this.waitFor(this.goods.reload())
  }

  cancelFavorite = async (goods: GoodsModel) => {
    const path = `/appapi/mallUser/favorite/dislike/${goodsIdOf(goods) ?? ''}`
    if (await this.submit(path, { meaning: 'off' }, '取消收藏成功')) await this.goods.refreshInPlace()
  }
}
