import { ChannelManageEntity, ChannelManageStaffEntity, type ChannelManageStaffManager } from '../../../../records/channelReports'
import { Offered } from '../../../../ui/choices/Offered'
import { dayOf, monthStart } from '../../dates'
import { inMonth, periodParams, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface ManagerFilter extends WeekFilter {
  keyword: string
  status: PickerStatus | null
  manager: ChannelManageStaffManager | null
}

const everybodyIn = (date?: Date | string) => ({ ...inMonth(monthStart(dayOf(date))), keyword: '', status: null, manager: null })

/** Is opened with a day of the month to begin with. */
export class ManageReportStatisticsController extends WeekReportController<ManagerFilter, ChannelManageEntity, Date | string | undefined> {
  readonly report = this.reportOf(ChannelManageEntity, '/appapi/channelStaff/dataGather', {
    method: 'get',
    by: (question) => ({
      ...channelParams(question),
      ...periodParams(question.filter),
      status: question.filter.status?.status ?? 1,
      order: question.order ?? 'monthRank',
      manage: question.filter.manager?.key ?? null,
      searchKey: question.filter.keyword,
    }),
  })

  private readonly staff = new Offered(this, ChannelManageStaffEntity, '/appapi/channelStaff/loadUiData')

  override onInit() {
    super.onInit()
    void this.staff.readAhead()
  }

  protected firstFilter() {
    return everybodyIn(this.args)
  }

  /** Resets to the current month, even if the report was opened with another one. */
  protected override clearedFilter() {
    return everybodyIn()
  }

  /** The managers to choose from, or null if they can't be loaded. */
  getChannelManage = async () => (await this.staff.get())?.manager ?? null
}
