import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import { loading } from '../../../core/loading'
import { pushNamed } from '../../../core/navigator'
import { PagedList } from '../../../core/PagedList'
import { IntendedCustomersEntity, type IntendedCustomersRecords } from '../../../records/customers'
import { byFilter } from '../byFilter'
import { CustomerConfig } from '../CustomerConfig'
import { openCustomerDetails } from '../openCustomerDetails'
import { paramsOf, startingFilter } from './CustomerFilter'

/** The tabs; a customer's status is the place of its tab, counted from 1. */
export const customerTypes = ['意向客户', '待外访客户', '成交客户', '无效客户']

const pageSize = 10

export class IntendedCustomersController extends BaseController {
  @observable accessor tab = 0
  @observable accessor filterTab = 0
  readonly filter = observable({ ...startingFilter })
  readonly config = new CustomerConfig(this)
  readonly lists = customerTypes.map((_type, index) => this.customersWith(index + 1))

  get shownList() {
    return this.lists[this.tab]!
  }

  override onInit() {
    void this.search()
    void this.config.load()
    this.untilClosed(JsBackRefreshData.on(() => this.shownList.refreshInPlace()))
  }

  private customersWith(status: number) {
    const read = byFilter(
      () => paramsOf(this.filter),
      (filter, page) =>
        this.postRequest(IntendedCustomersEntity, '/appapi/agentClient/list', {
          params: { ...filter, pageSize: page.pageSize, pageNum: page.pageNum, status },
          showLoadAnimation: false,
          onFail: () => {},
        }),
    )
    return new PagedList(pageSize, read, {
      rows: ({ records }) => records?.filter((customer) => customer.status === String(status)) ?? [],
      hasMore: ({ hasNext, records }) => hasNext ?? records?.length === pageSize,
    })
  }

  /** A tab that has been seen before keeps the user's place in it. */
  selectTab = (tab: number) => {
    this.tab = tab
    const { isLoaded, refreshInPlace, reload } = this.shownList
    void loading.during(isLoaded ? refreshInPlace() : reload())
  }

  /** Reads the shown customers by what the filter says now; those of the other tabs follow when they are shown. */
  search = () => {
    for (const list of this.lists) if (list !== this.shownList) list.clear()
    return loading.during(this.shownList.reload())
  }

  reset = () => {
    Object.assign(this.filter, startingFilter)
    return this.search()
  }

  chooseLevel = async () => {
    const level = await this.config.choose('intentionLevelOptions')
    if (level) this.filter.typeLevel = level
  }

  openCustomer = async ({ name, id }: IntendedCustomersRecords) => {
    if (name && (await openCustomerDetails(id))) await this.shownList.refreshInPlace()
  }

  addCustomer = async () => {
    const added = await pushNamed('/createIntent')
    if (added !== undefined) await this.shownList.refreshInPlace()
  }
}
