import { BaseController } from '../../../../core/BaseController'
import { TabbedLists } from '../../../../core/lists/TabbedLists'
import { pushNamed } from '../../../../core/pages/navigator'
import { ExternalTaskNewEntity, type ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { showSelectDialogNew } from '../../../../ui/dialogs/showSelectDialogNew'
import { CustomerPages } from '../../shared/CustomerPages'
import { hasMovedOn } from '../hasMovedOn'

/** The tabs, each with the states that it holds. */
export const taskTypes = [
  { label: '待分配', statusAs: '0' },
  { label: '外访中', statusAs: '2' },
  { label: '外访结束', statusAs: '1,3' },
]
const signed = 3

const anyTime = { startTime: '', endTime: '' }

/** Is opened with the tab to begin with. */
export class ExternalTaskController extends BaseController<number | undefined> {
  readonly visits = new TabbedLists(this, anyTime, (dates) => taskTypes.map(({ statusAs }) => this.visitsIn(statusAs, dates)), {
    tab: this.args,
  })

  private readonly pages = new CustomerPages(this, () => this.visits.shown)

  override onInit() {
    void this.visits.search()
  }

  private visitsIn(statusAs: string, dates: typeof anyTime) {
    return this.pagesOf(ExternalTaskNewEntity, '/appapi/outboundApply/list', {
      by: () => ({ beginTime: dates.startTime, endTime: dates.endTime, clientMobile: null, clientName: null, statusAs }),
    })
  }

  openCustomer = ({ scId, id }: ExternalTaskNewRecords) => this.pages.open(scId, id)

  reject = (visit: ExternalTaskNewRecords) => this.openStep(visit, '/rejectCustomer', { data: visit, isReject: true })
  finish = (visit: ExternalTaskNewRecords) => this.openStep(visit, '/rejectCustomer', { data: visit })
  assign = (visit: ExternalTaskNewRecords) => this.openStep(visit, '/distributionCustomer', visit)

  /** The page answers something once the visit has moved on. */
  private async openStep({ id }: ExternalTaskNewRecords, route: string, args: unknown) {
    const outcome = await pushNamed(route, { args })
    if (outcome != null) await this.visits.shown.refreshRow(id)
  }

  sign = async (visit: ExternalTaskNewRecords) => {
    if (!(await showSelectDialogNew('请确认该客户已签约成功，并将服务合同交给提单员', { title: '提示' }))) return
    const params = { id: visit.id, status: signed }
    const hasHappened = () => hasMovedOn(this, visit)
    if (await this.submit('/appapi/outboundApply/updateFinish', { params, hasHappened })) await this.visits.shown.refreshRow(visit.id)
  }
}
