import { BaseController } from '../../../../core/BaseController'
import { FilteredLists } from '../../../../core/lists/FilteredLists'
import { type PageName, pushNamed } from '../../../../core/pages/navigator'
import { ExternalTaskNewEntity, type ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { type Period, unlimitedPeriod } from '../../../../ui/dates/Period'
import { showSelectDialogNew } from '../../../../ui/dialogs/showSelectDialogNew'
import { CustomerDetailsOpener } from '../../shared/CustomerDetailsOpener'
import { hasVisitChanged } from '../hasVisitChanged'

/** The tabs, each with the statuses of its visits. */
export const visitTabs = [
  { label: '待分配', statusAs: '0' },
  { label: '外访中', statusAs: '2' },
  { label: '外访结束', statusAs: '1,3' },
]
const signedStatus = 3

/** The page is opened with the index of the tab to show first. */
export class ExternalTaskController extends BaseController<number | undefined> {
  readonly visits = new FilteredLists(
    this,
    { time: unlimitedPeriod },
    (filter) => visitTabs.map(({ statusAs }) => this.visitsWithStatus(statusAs, filter)),
    {
      tab: this.args,
    },
  )

  private readonly detailsOpener = new CustomerDetailsOpener(this, () => this.visits.shownList)

  private visitsWithStatus(statusAs: string, filter: () => { time: Period }) {
    return this.pagesOf(ExternalTaskNewEntity, '/appapi/outboundApply/list', {
      getParams: () => ({ beginTime: filter().time.from, endTime: filter().time.to, clientMobile: null, clientName: null, statusAs }),
    })
  }

  openCustomer = ({ scId, id }: ExternalTaskNewRecords) => this.detailsOpener.open(scId, id)

  reject = (visit: ExternalTaskNewRecords) => this.openStep(visit, '/rejectCustomer', { data: visit, isReject: true })
  finish = (visit: ExternalTaskNewRecords) => this.openStep(visit, '/rejectCustomer', { data: visit })
  assign = (visit: ExternalTaskNewRecords) => this.openStep(visit, '/distributionCustomer', visit)

  /** Opens a page that can change the visit. The page returns a result only if it has done so. */
  private async openStep({ id }: ExternalTaskNewRecords, route: PageName, args: unknown) {
    const outcome = await pushNamed(route, { args })
    if (outcome != null) await this.visits.shownList.refreshRow(id)
  }

  sign = async (visit: ExternalTaskNewRecords) => {
    const confirm = () => showSelectDialogNew('请确认该客户已签约成功，并将服务合同交给提单员', { title: '提示', isDangerous: true })
    const params = { id: visit.id, status: signedStatus }
    const hasHappened = () => hasVisitChanged(this, visit, signedStatus)
    if (await this.submit('/appapi/outboundApply/updateFinish', { confirm, params, hasHappened }))
      await this.visits.shownList.refreshRow(visit.id)
  }
}
