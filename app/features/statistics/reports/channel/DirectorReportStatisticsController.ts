import type { Manner } from '../../../../core/BaseController'
import { ChannelRegionEntity } from '../../../../records/channelReports'
import { dayOf, monthStart } from '../../dates'
import type { Question } from '../frame/ReportController'
import { inMonth, periodParams, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface RegionFilter extends WeekFilter {
  status: PickerStatus | null
}

/** Is opened with a day of the month to begin with. */
export class DirectorReportStatisticsController extends WeekReportController<RegionFilter, ChannelRegionEntity, Date | string | undefined> {
  protected firstFilter() {
    return { ...this.clearedFilter(), status: null }
  }

  /** The status stays. */
  protected override clearedFilter() {
    return inMonth(monthStart(dayOf(this.args)))
  }

  protected send(question: Question<RegionFilter>, options: Manner) {
    const params = { ...channelParams(question), ...periodParams(question.filter) }
    return this.postRequest(ChannelRegionEntity, '/appapi/channelRegion/dataGather', { ...options, params })
  }
}
