import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import { loading } from '../../../core/loading'
import { pushNamed } from '../../../core/navigator'
import { PagedList } from '../../../core/PagedList'
import { showTextToast } from '../../../core/toast'
import { any } from '../../../records/mapping'
import { ExternalTaskNewEntity, type ExternalTaskNewRecords } from '../../../records/outboundVisits'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { byFilter } from '../../customers/byFilter'
import { openCustomerDetails } from '../../customers/openCustomerDetails'

/** The tabs, each with the states that it holds. */
export const taskTypes = [
  { label: '待分配', statusAs: '0' },
  { label: '外访中', statusAs: '2' },
  { label: '外访结束', statusAs: '1,3' },
]
const signed = 3

/** Is opened with the tab to begin with. */
export class ExternalTaskController extends BaseController<number | undefined> {
  @observable accessor tab = this.args ?? 0
  readonly dates = observable({ startTime: '', endTime: '' })
  readonly lists = taskTypes.map(({ statusAs }) => this.visitsIn(statusAs))

  get shownList() {
    return this.lists[this.tab]!
  }

  override onInit() {
    void this.search()
    this.untilClosed(JsBackRefreshData.on(() => this.shownList.refreshInPlace()))
  }

  private visitsIn(statusAs: string) {
    const read = byFilter(
      () => ({ beginTime: this.dates.startTime, endTime: this.dates.endTime }),
      (dates, { pageSize, pageNum }) =>
        this.postRequest(ExternalTaskNewEntity, '/appapi/outboundApply/list', {
          params: { clientMobile: null, pageSize, pageNum, statusAs, clientName: null, ...dates },
          showLoadAnimation: false,
          onFail: () => {},
        }),
    )
    return new PagedList(10, read, { rows: ({ records }) => records, hasMore: ({ hasNext }) => hasNext === true })
  }

  /** A visit moves on from tab to tab, so each is read anew; one that has been seen before keeps the user's place. */
  selectTab = (tab: number) => {
    this.tab = tab
    const { isLoaded, refreshInPlace, reload } = this.shownList
    void loading.during(isLoaded ? refreshInPlace() : reload())
  }

  /** Reads the shown visits by the dates as they are now; those of the other tabs follow when they are shown. */
  search = () => {
    for (const list of this.lists) if (list !== this.shownList) list.clear()
    return loading.during(this.shownList.reload())
  }

  reset = () => {
    Object.assign(this.dates, { startTime: '', endTime: '' })
    return this.search()
  }

  openCustomer = async ({ scId }: ExternalTaskNewRecords) => {
    if (await openCustomerDetails(scId)) await this.shownList.refreshInPlace()
  }

  reject = (visit: ExternalTaskNewRecords) => this.openStep('/rejectCustomer', { data: visit, isReject: true })
  finish = (visit: ExternalTaskNewRecords) => this.openStep('/rejectCustomer', { data: visit })
  assign = (visit: ExternalTaskNewRecords) => this.openStep('/distributionCustomer', visit)

  /** The page answers something once the visit has moved on. */
  private async openStep(route: string, args: unknown) {
    const outcome = await pushNamed(route, { args })
    if (outcome != null) await this.shownList.refreshInPlace()
  }

  sign = async ({ id }: ExternalTaskNewRecords) => {
    if (!(await showSelectDialogNew('请确认该客户已签约成功，并将服务合同交给提单员', { title: '提示' }))) return
    const { succeeded, msg } = await this.postRequest(any, '/appapi/outboundApply/updateFinish', { params: { id, status: signed } })
    if (!succeeded) return
    showTextToast(msg || '操作成功')
    await this.shownList.refreshInPlace()
  }
}
