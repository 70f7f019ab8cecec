import { observable } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { HotEntity } from '../../../records/shop'

export const sortTabs = [
  { title: '综合', column: 'comprehensive' },
  { title: '销量', column: 'sales_volume' },
  { title: '价格', column: 'price' },
  { title: '新品优先', column: 'is_new' },
]
const byPrice = 2

/** Goods that the user looks for, and the order they come in. */
export class GoodsSearch {
  @observable accessor text = ''
  @observable accessor sortTab = 0
  private orderByColumn: string | null = null
  /** Only a tap on the price changes it; the other orders keep it. */
  @observable accessor isAsc: 'asc' | 'desc' | null = null

  readonly goods

  constructor(
    private readonly controller: BaseController<any>,
    path: string,
    more: object = {},
  ) {
    this.goods = controller.pagesOf(HotEntity, path, {
      method: 'get',
      by: () => ({ ...more, key: this.text, orderByColumn: this.orderByColumn, isAsc: this.isAsc }),
    })
  }

  /** What is listed in another order, or for other words, leaves the screen at once. */
  search = () => {
    this.goods.clear()
    return this.controller.waitFor(this.goods.reload())
  }

  sort = (tab: number) => {
    this.sortTab = tab
    this.orderByColumn = sortTabs[tab]!.column
    if (tab === byPrice) this.isAsc = this.isAsc === 'asc' ? 'desc' : 'asc'
    return this.search()
  }

  /** Of the arrow beside the price; null where the goods are not in its order. */
  get priceDirection() {
    return this.sortTab === byPrice ? this.isAsc : null
  }
}
