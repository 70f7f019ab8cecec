import { BaseController, quietly } from '../../../core/BaseController'
import { PagedList } from '../../../core/lists/PagedList'
import { showErrorToast } from '../../../core/pages/toast'
import { any, list } from '../../../records/mapping'
import { GoodsListModel } from '../../../records/shop'
import { shopTabs } from '../shared/MallRoutes'
import { openGoods } from '../shared/openGoods'
import { cartItemSubject, openOrderConfirmation } from '../shared/ordering'
import { RefreshCart, ShopTabIndex, ShopTabShown } from '../shared/shopEvents'
import { CartCount } from './CartCount'
import { CartRow } from './CartRow'
import { createShopTabCheck } from './createShopTabCheck'

const path = '/appapi/mallUser/cart'

export class CartController extends BaseController {
  readonly cart = new PagedList<CartRow, GoodsListModel[]>(Number.POSITIVE_INFINITY, () => this.read(), {
    getRows: (goodsList) => goodsList.map(this.createRow),
    hasMore: () => false,
  })
  /** The number of changes so far, so that `read` can tell whether its response is stale. */
  private editCount = 0

  override onInit() {
    this.addCleanup(RefreshCart.on(() => void this.cart.refreshInPlace()))
    this.addCleanup(ShopTabShown.on((tab) => tab === shopTabs.cart && void this.cart.refreshInPlace()))
  }

  private readGoods = () => this.getRequest(list(GoodsListModel), `${path}/queryByUser`, quietly)

  /** Reads the cart after the response to a change was lost. Resolves to whether `matches` accepts it, or to false if reading fails. */
  private cartMatches = async (matches: (rows: GoodsListModel[]) => boolean) => {
    const { result } = await this.readGoods()
    return result !== null && matches(result)
  }

  /** Reads the cart, and reads it again if the user has changed a quantity meanwhile. */
  private async read() {
    for (;;) {
      await Promise.all(this.cart.rows.map(({ count }) => count.sending))
      const { editCount } = this
      const response = await this.readGoods()
      if (editCount === this.editCount) return response
    }
  }

  /** Creates a row. Goods that the user has deselected stay deselected when the cart is reloaded. */
  private createRow = (goods: GoodsListModel): CartRow => {
    const { id, count, stock } = goods
    const row = new CartRow(goods, new CartCount(count ?? 1, stock, (from, to) => this.changeCount(goods, from, to)))
    row.isTicked = this.cart.rows.find((oldRow) => oldRow.goods.id === id)?.isTicked ?? true
    return row
  }

  get selected() {
    return this.cart.rows.filter(({ isSelected }) => isSelected)
  }
  /** In fen. */
  get total() {
    return this.selected.reduce((sum, { total }) => sum + total, 0)
  }
  get pieces() {
    return this.selected.reduce((sum, { count }) => sum + count.wanted, 0)
  }

  /** Whether all goods that are in stock are selected. */
  get isAllSelected() {
    return this.selected.length > 0 && this.cart.rows.every(({ isSelected, isSoldOut }) => isSelected || isSoldOut)
  }
  selectAll = (isTicked: boolean) => {
    for (const row of this.cart.rows) row.isTicked = isTicked
  }
  select = (row: CartRow, isTicked: boolean) => {
    if (row.isSoldOut) return void showErrorToast('该商品库存不足')
    row.isTicked = isTicked
  }

  changeBy = ({ goods: { stock }, count }: CartRow, step: 1 | -1) => {
    const newCount = count.wanted + step
    if (newCount < 1) return void showErrorToast('该宝贝不能减少了哟~')
    if (step > 0 && stock !== null && newCount > stock) return void showErrorToast('该商品库存不足')
    count.set(newCount)
  }

  /**
   * Sends an increase as the difference, a decrease as the new quantity. Resolves to the quantity on the back end, or null on
   * failure.
   */
  private async changeCount({ id, idGoods, idSku }: GoodsListModel, from: number, to: number): Promise<number | null> {
    this.editCount++
    const hasHappened = () => this.cartMatches((rows) => rows.some((row) => row.id === id && row.count === to))
    const options = { hasHappened, meaning: `${from} to ${to}`, subject: cartItemSubject(idGoods, idSku), ...quietly }
    const { succeeded, dataInt, isLost, msg } = await (to > from
      ? this.change(any, `${path}/add`, { ...options, params: { idGoods, count: to - from, idSku, isCartEdit: true } })
      : this.change(any, `${path}/update/${id}/${to}`, options))
    if (isLost) void this.cart.refreshInPlace()
    if (succeeded) return dataInt ?? to
    showErrorToast(msg || '请求失败~')
    return null
  }

  openGoods = ({ goods: { idGoods } }: CartRow) => {
    if (idGoods !== null) openGoods(idGoods)
  }

  delete = (row: CartRow) => this.lockFields(this.remove(row))

  /** Sends changed quantities first, because a quantity that arrives late would restore the deleted goods. */
  private async remove({ goods: { id, idGoods, idSku }, count }: CartRow) {
    await this.showLoadingDuring(count.send())
    const hasHappened = () => this.cartMatches((rows) => rows.every((row) => row.id !== id))
    if (await this.submit(`${path}/remove/${id}`, { hasHappened, subject: cartItemSubject(idGoods, idSku) }))
      await this.cart.refreshInPlace()
  }

  /** Sends changed quantities first, because the back end calculates the price from its own copy of the cart. */
  checkOut = async () => {
    const { selected } = this
    if (selected.length === 0) return void showErrorToast('请选择结算商品')
    await this.lockFields(this.confirmOrder(selected))
  }

  private async confirmOrder(selectedRows: CartRow[]) {
    const isStillHere = createShopTabCheck()
    const sendResults = await this.showLoadingDuring(Promise.all(selectedRows.map(({ count }) => count.send())))
    if (!sendResults.every(Boolean)) return
    const cartRows = selectedRows.map(({ goods, count }) => ({ ...goods, count: count.wanted }))
    if (!(await openOrderConfirmation(this, { cartRows }, isStillHere))) void this.cart.refreshInPlace()
  }

  goShopping = () => ShopTabIndex.fire(shopTabs.home)
}
