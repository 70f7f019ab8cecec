import { BaseController, type RequestVisibility, withoutIndicator } from '../../../core/BaseController'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { RemoteValue } from '../../../core/remoteValues/RemoteValue'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { any, id, list } from '../../../records/mapping'
import { ShopHomeBannerEntity } from '../../../records/pending'
import { GoodsModel, ShopCategoryEntity } from '../../../records/shop'
import { MallRoutes } from '../shared/MallRoutes'
import { openGoods } from '../shared/openGoods'

const requestOptions = { method: 'get', ...withoutIndicator } as const

/** The home tab of the shop. Each part loads separately, and keeps its old content if that fails. */
export class HomeController extends BaseController {
  readonly categories = this.remoteValue(list(ShopCategoryEntity), '/appapi/mallCategory/list', requestOptions)
  readonly banners = this.remoteValue(list(ShopHomeBannerEntity), '/appapi/mallUser/ad/list', requestOptions)
  readonly hotGoods = this.createGoodsValue('/appapi/mallGoods/searchHot')
  readonly newGoods = this.createGoodsValue('/appapi/mallGoods/searchNew')

  /** The goods are in "data", "data.records" or "records" of the response. */
  private createGoodsValue(path: string) {
    const request = async (_: unknown, { onFail = showErrorToast }: RequestVisibility) => {
      const response = await QLYNetwork.request(any, path, { login: this.login })
      if (!response.succeeded) onFail(response.msg ?? '', response.code ?? 0)
      const { data, records } = (response.body ?? {}) as Record<string, any>
      const goods = [data, data?.records, records].find(Array.isArray)
      return response.map(() => list(GoodsModel).fromJson(goods))
    }
    return this.attachValue(new RemoteValue({ request }))
  }

  /** Resolves to false if a part fails to load. */
  refresh = async () => {
    const { categories, banners, hotGoods, newGoods } = this
    return (await Promise.all([categories.load(), banners.load(), hotGoods.load(), newGoods.load()])).every(Boolean)
  }

  /** Opens goods, a topic or a web page. */
  openBanner = ({ redirectType, redirectValue, title }: ShopHomeBannerEntity) => {
    if (!redirectType || !redirectValue) return
    if (redirectType === '1') return /^\d+$/.test(redirectValue) ? openGoods(id.fromJson(redirectValue)) : showTextToast('商品ID错误')
    if (redirectType === '2') return void MallRoutes.pushTo('/specialDetail', { topicId: redirectValue })
    if (/^https?:\/\//i.test(redirectValue))
      void MallRoutes.pushTo('/webView', { url: redirectValue, title: title || 'Quillory', thirdLink: true })
  }
}
