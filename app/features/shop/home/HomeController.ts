import { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { list } from '../../../records/mapping'
import { ShopHomeBannerEntity } from '../../../records/pending'
import { GoodsModel, ShopCategoryEntity } from '../../../records/shop'
import { MallRoutes } from '../shared/MallRoutes'
import { openGoods } from '../shared/openGoods'

const byGet = { method: 'get' } as const

/** The first tab of the shop. Each of its parts is read by itself, and one that fails stays as it was. */
export class HomeController extends BaseController {
  readonly categories = this.allOf(list(ShopCategoryEntity), '/appapi/mallCategory/list', byGet)
  readonly banners = this.allOf(list(ShopHomeBannerEntity), '/appapi/mallUser/ad/list', byGet)
  readonly hotGoods = this.allOf(list(GoodsModel), '/appapi/mallGoods/searchHot', byGet)
  readonly newGoods = this.allOf(list(GoodsModel), '/appapi/mallGoods/searchNew', byGet)

  private readonly parts = [this.categories, this.banners, this.hotGoods, this.newGoods]

  override onInit() {
    this.readPage(this.refresh, () => this.parts.some(({ status }) => status === 'reloadFailed'))
  }

  /** Answers whether all of it is new. */
  refresh = async () => (await Promise.all(this.parts.map(({ reload }) => reload()))).every(Boolean)

  /** Leads to goods, to a topic or to a web page. */
  openBanner = ({ redirectType, redirectValue, title }: ShopHomeBannerEntity) => {
    if (!redirectType || !redirectValue) return
    if (redirectType === '1') return /^\d+$/.test(redirectValue) ? openGoods(Number(redirectValue)) : showTextToast('商品ID错误')
    if (redirectType === '2') return void MallRoutes.pushTo('/specialDetail', { topicId: redirectValue })
    if (/^https?:\/\//i.test(redirectValue))
      void MallRoutes.pushTo('/webView', { url: redirectValue, title: title || 'Quillory', thirdLink: true })
  }
}
