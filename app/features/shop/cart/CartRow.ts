import { observable } from 'mobx'
import type { GoodsListModel } from '../../../records/shop'
import type { CartCount } from './CartCount'

/** Goods in the cart, with their quantity and whether they are selected. */
export class CartRow {
  /** The user's choice. Sold-out goods may be ticked, but are never selected. */
  @observable accessor isTicked = true

  constructor(
    readonly goods: GoodsListModel,
    readonly count: CartCount,
  ) {}

  get isSoldOut() {
    return this.goods.stock === 0
  }

  get isSelected() {
    return this.isTicked && !this.isSoldOut
  }

  /** In fen. */
  get total() {
    return (this.goods.price ?? 0) * this.count.wanted
  }
}
