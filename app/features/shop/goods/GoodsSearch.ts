import { observable } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { HotEntity } from '../../../records/shop'

export const sortTabs = [
  { title: '综合', column: 'comprehensive' },
  { title: '销量', column: 'sales_volume' },
  { title: '价格', column: 'price' },
  { title: '新品优先', column: 'is_new' },
]
const priceTab = 2

/** A search for goods: its text, how the goods are sorted, and the results. */
export class GoodsSearch {
  @observable accessor text = ''
  @observable accessor sortTab = 0
  private orderByColumn: string | null = null
  /** The direction in which prices are sorted. It is also sent if the goods are sorted by something else. */
  @observable accessor isAsc: 'asc' | 'desc' | null = null

  readonly goods

  constructor(
    private readonly controller: BaseController<any>,
    path: string,
    extraParams: object = {},
  ) {
    this.goods = controller.pagesOf(HotEntity, path, {
      method: 'get',
      getParams: () => ({ ...extraParams, key: this.text, orderByColumn: this.orderByColumn, isAsc: this.isAsc }),
    })
  }

  /** Clears the list first, because the old rows belong to another text or sorting. */
  search = () => {
    this.goods.clear()
    return this.controller.showLoadingDuring(this.goods.reload())
  }

  sort = (tab: number) => {
    this.sortTab = tab
    this.orderByColumn = sortTabs[tab]!.column
    if (tab === priceTab) this.isAsc = this.isAsc === 'asc' ? 'desc' : 'asc'
    return this.search()
  }

  /** The direction of the arrow beside the price, or null if the goods are not sorted by price. */
  get priceDirection() {
    return this.sortTab === priceTab ? this.isAsc : null
  }
}
