import { observable, reaction } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { pushNamed } from '../../../core/pages/navigator'
import { ApplyBillListEntity, type ApplyBillListRecords } from '../../../records/marketBills'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'
import { BillIndexController, ownOrdersTab } from '../BillIndexController'
import { marketOrderStatuses } from '../shared/marketOrderState'

export const roleTabs = ['我的发单', '我的接单']

const filters: [label: string, orderStatus: number | null][] = [
  ['全部', null],
  ['应征中', marketOrderStatuses.open],
  ['进行中', marketOrderStatuses.underWay],
  ['已完成', marketOrderStatuses.done],
  ['撤销中', marketOrderStatuses.beingRevoked],
  ['已撤销', marketOrderStatuses.revoked],
]
/** The filters of a tab. An order can fail only for the lawyers who offered to take it, not for its publisher (tab 0). */
export const filtersOf = (role: number) => (role === 0 ? filters : [...filters, ['已失败', marketOrderStatuses.failed] as const])

/** The orders that the user has published, and those that they have offered to take. */
export class ApplyForListController extends BaseController {
  @observable accessor roleTab = 0

  private readonly lists = roleTabs.map(
    (_, role) => new FilteredLists(this, {}, () => filtersOf(role).map(([, status]) => this.ordersOf(role, status))),
  )

  private ordersOf(role: number, orderStatus: number | null) {
    return this.pagesOf(ApplyBillListEntity, '/appapi/lawMarketOrder/myOrderList', {
      getParams: () => ({ orderStatus, searchType: role + 1 }),
    })
  }

  get orders() {
    return this.lists[this.roleTab]!
  }

  override onInit() {
    const indexController = this.route.controllers.get(BillIndexController) as BillIndexController | undefined
    const isShown = () => indexController?.currentIndex === ownOrdersTab
    this.addCleanup(reaction(isShown, () => isShown() && this.refresh())) // the other tabs may have changed the orders
    this.addCleanup(LawMarketOrderPush.on(this.refresh))
  }

  private refresh = () => void this.orders.refreshInPlace()

  selectRoleTab = (role: number) => {
    if (role === this.roleTab) return
    this.roleTab = role
    this.orders.selectTab(0)
  }

  openOrder = async ({ id }: ApplyBillListRecords) => {
    const { shownList } = this.orders
    await pushNamed('/billOrderDetail', { args: id })
    await shownList.refreshRow(id)
  }
}
