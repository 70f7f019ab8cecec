import { ChannelManageEntity, ChannelManageStaffEntity, type ChannelManageStaffManager } from '../../../../records/channelReports'
import { RemoteOptions } from '../../../../ui/choices/RemoteOptions'
import { formatDay, monthStart } from '../../dates'
import { createMonthFilter, periodParams, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface ManagerFilter extends WeekFilter {
  keyword: string
  status: PickerStatus | null
  manager: ChannelManageStaffManager | null
}

const createFilter = (date?: Date | string) => ({
  ...createMonthFilter(monthStart(formatDay(date))),
  keyword: '',
  status: null,
  manager: null,
})

/** The page is opened with a day, and first shows the month of that day. */
export class ManageReportStatisticsController extends WeekReportController<ManagerFilter, ChannelManageEntity, Date | string | undefined> {
  readonly report = this.reportOf(ChannelManageEntity, '/appapi/channelStaff/dataGather', {
    method: 'get',
    getParams: (query) => ({
      ...channelParams(query),
      ...periodParams(query.filter),
      status: query.filter.status?.status ?? 1,
      order: query.order ?? 'monthRank',
      manage: query.filter.manager?.key ?? null,
      searchKey: query.filter.keyword,
    }),
  })

  private readonly staff = new RemoteOptions(this, ChannelManageStaffEntity, '/appapi/channelStaff/loadUiData')

  override onInit() {
    super.onInit()
    void this.staff.preload()
  }

  protected initialFilter() {
    return createFilter(this.args)
  }

  /** Resets to the current month, even if the report was opened with another one. */
  protected override clearedFilter() {
    return createFilter()
  }

  /** The managers to choose from, or null if they can't be loaded. */
  getChannelManage = async () => (await this.staff.get())?.manager ?? null
}
