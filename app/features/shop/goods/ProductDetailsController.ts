import { observable } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { reloadRow } from '../../../core/lists/reloadRow'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { any } from '../../../records/mapping'
import { CouponListEntity, type CouponListRecords, GoodsListModel, GoodsModelAndSku } from '../../../records/shop'
import type { ProductDetailArguments } from '../shared/arguments'
import { CustomerService } from '../shared/CustomerService'
import { readIsFavourite, setFavourite } from '../shared/favourites'
import { cartItemSubject, openOrderConfirmation } from '../shared/ordering'
import { RefreshCart } from '../shared/shopEvents'
import { Specification } from './Specification'

export class ProductDetailsController extends BaseController<ProductDetailArguments> {
  private readonly goodsId = encodeURIComponent(String(this.args.goodsId))
  readonly source = this.remoteValue(GoodsModelAndSku, `/appapi/mallGoods/${this.goodsId}`, {
    method: 'get',
    onLoaded: ({ sku }) => this.specification.update(sku ?? { tree: [], list: [] }),
  })
  /** Null until the state has loaded, or the user has changed it. */
  @observable accessor isFavourite: boolean | null = null
  /** How often goods were added to the cart on this page, for the badge. */
  @observable accessor addCount = 0
  @observable accessor claimedCoupons: CouponListRecords['id'][] = []

  readonly specification = new Specification()
  readonly service = new CustomerService(this)
  readonly coupons = this.allOf(CouponListEntity, '/appapi/mallCoupon/list', { getParams: () => ({ pageNum: 1, pageSize: 100 }) })

  override onInit() {
    void readIsFavourite(this, this.goodsId).then((isFavourite) => {
      this.isFavourite ??= isFavourite
    })
    void this.service.preload()
    void this.coupons.reload()
    this.addCleanup(RefreshCart.on(() => void this.source.load(quietly)))
  }

  get goods() {
    return this.source.value?.goods ?? null
  }

  get pictures(): string[] {
    return this.goods?.gallery?.split(',').filter(Boolean) ?? []
  }

  /** Price and stock of the selected variant, or of a product without variants. A stock of null means unlimited. */
  get price() {
    const { hasVariants, sku } = this.specification
    return hasVariants ? (sku?.price ?? null) : (this.goods?.price ?? null)
  }
  get stock() {
    const { hasVariants, sku } = this.specification
    return hasVariants ? (sku?.stock_num ?? 0) : (this.goods?.stock ?? null)
  }

  addOne = () => {
    const { specification, stock } = this
    if (stock !== null && specification.count >= stock) return showErrorToast('商品已超过最大库存数量')
    specification.count++
  }
  reduceOne = () => {
    if (this.specification.count <= 1) return showErrorToast('该宝贝不能减少了哟~')
    this.specification.count--
  }

  /** Whether the selection can be ordered. If not, shows why. */
  private checkSelection() {
    if (this.specification.hasVariants && !this.specification.sku) return showErrorToast('请选择规格')
    return this.stock === 0 ? showErrorToast('商品已售罄') : true
  }

  /** Resolves to whether the goods were added. */
  addCart = async (): Promise<boolean> => {
    if (!this.checkSelection()) return false
    const { count, sku } = this.specification
    const params = { idGoods: this.args.goodsId, count, idSku: sku?.id ?? null, isCartEdit: false }
    const subject = cartItemSubject(params.idGoods, params.idSku)
    const { succeeded, msg } = await this.change(any, '/appapi/mallUser/cart/add', { params, subject })
    RefreshCart.fire('refresh') // also refreshes after a rejection, because the goods may have changed
    if (!succeeded) return false
    this.addCount++
    showTextToast(msg || '已加入购物车')
    return true
  }

  /** Opens the order confirmation. Resolves to false if the selection can't be ordered. */
  buy = async (): Promise<boolean> => {
    if (!this.goods || !this.checkSelection()) return false
    const { name, pic, descript, marketingPrice } = this.goods
    const { count, sku, name: skuCodeName } = this.specification
    const selection = { idGoods: this.args.goodsId, idSku: sku?.id ?? null, skuCodeName, count, price: this.price }
    const product = GoodsListModel.create({ name, pic, descript, marketingPrice, ...selection })
    const isPriced = await openOrderConfirmation(this, { product })
    if (!isPriced) RefreshCart.fire('refresh')
    return isPriced
  }

  addLike = async () => {
    const willBeFavourite = !this.isFavourite
    if (await setFavourite(this, this.goodsId, willBeFavourite)) this.isFavourite = willBeFavourite
  }

  receiveMallCoupon = async ({ id }: CouponListRecords) => {
    const hasHappened = async () => (await reloadRow(this.coupons, id)) === null
    if (await this.submit(`/appapi/mallCoupon/receive/${id ?? 0}`, { hasHappened })) this.claimedCoupons.push(id)
  }
}
