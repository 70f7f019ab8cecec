import { observable, observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { CommonRequest } from '../../../core/requests/CommonRequest'
import { list } from '../../../records/mapping'
import { BillListEntity, type BillListRecords, BillTypeEntity } from '../../../records/marketBills'
import type { Region } from '../../../ui/address/AddressSelector'
import { showAddressSelector } from '../../../ui/address/showAddressSelector'
import { RemoteOptions } from '../../../ui/choices/RemoteOptions'

const allTypes = BillTypeEntity.create({ name: '全部类型' })

export const orderSortOptions = [
  { sort: 'ai', name: '智能排序' },
  { sort: 'create_time', name: '时间排序' },
]

/** The open orders, which lawyers can offer to take. */
export class CollaboratingCentreController extends BaseController {
  private readonly types = new RemoteOptions(this, list(BillTypeEntity), '/appapi/lawMarketBizKind/getFirstList')
  @observableRef accessor selectedType = allTypes
  @observable accessor sort = 'ai'
  @observableRef accessor region: Region | null = null
  @observable accessor openFilter: 'type' | 'sort' | null = null

  readonly orders = this.pagesOf(BillListEntity, '/appapi/lawMarketOrder/list', {
    getParams: () => ({
      provinceCode: this.region?.province.areaCode ?? null,
      cityCode: this.region?.city.areaCode ?? null,
      areaCode: null,
      sort: this.sort,
      lawMarketTopBizKindId: this.selectedType.id,
    }),
  })

  override onInit() {
    void this.types.preload()
  }

  private search() {
    void this.showLoadingDuring(this.orders.reload())
  }

  get billTypes() {
    return [allTypes, ...(this.types.value ?? [])]
  }

  toggleFilter = (filter: 'type' | 'sort') => {
    this.openFilter = this.openFilter === filter ? null : filter
    if (this.openFilter === 'type') void this.types.get()
  }

  closeFilter = () => {
    this.openFilter = null
  }

  /** Filters the orders by a type, or sorts them. Choosing the current option again reloads the list. */
  choose = (choice: { type?: BillTypeEntity; sort?: string }) => {
    this.selectedType = choice.type ?? this.selectedType
    this.sort = choice.sort ?? this.sort
    this.closeFilter()
    this.search()
  }

  chooseRegion = async () => {
    this.closeFilter()
    const region = await showAddressSelector()
    if (!region) return
    this.region = region
    this.search()
  }

  openOrder = async ({ id }: BillListRecords) => {
    await pushNamed('/billOrderDetail', { args: id })
    await this.orders.refreshRow(id)
  }

  publish = async () => {
    const config = await this.showLoadingDuring(CommonRequest.getCommonConfig())
    if (!config || this.isClosed) return
    if (!config.isUseLawMarket) return showTextToast(config.lawMarketHint || '即将与您见面，敬请期待！')
    const hasPublished = await pushNamed('/selectBillType')
    if (hasPublished) await this.orders.reload()
  }
}
