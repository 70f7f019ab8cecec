import { type Manner, quietly } from '../../../../core/BaseController'
import { ChannelManageEntity, ChannelManageStaffEntity, type ChannelManageStaffManager } from '../../../../records/channelReports'
import { dayOf, monthStart } from '../../dates'
import type { Question } from '../frame/ReportController'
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
  private managers: ChannelManageStaffManager[] | null = null

  override onInit() {
    super.onInit()
    void this.getChannelManage(quietly)
  }

  protected firstFilter() {
    return everybodyIn(this.args)
  }

  /** To the present month, whichever the report was opened with. */
  protected override clearedFilter() {
    return everybodyIn()
  }

  /** To choose from, asked for until they have come once. */
  getChannelManage = async (options?: Manner) => {
    if (this.managers) return this.managers
    const { succeeded, result } = await this.getRequest(ChannelManageStaffEntity, '/appapi/channelStaff/loadUiData', options)
    if (succeeded) this.managers = result?.manager ?? []
    return this.managers
  }

  protected send(question: Question<ManagerFilter>, options: Manner) {
    const { filter, order } = question
    const params = {
      ...channelParams(question),
      ...periodParams(filter),
      status: filter.status?.status ?? 1,
      order: order ?? 'monthRank',
      manage: filter.manager?.key ?? null,
      searchKey: filter.keyword,
    }
    return this.getRequest(ChannelManageEntity, '/appapi/channelStaff/dataGather', { ...options, params })
  }
}
