import { ChannelRegionEntity } from '../../../../records/channelReports'
import { formatDay, monthStart } from '../../dates'
import { createMonthFilter, periodParams, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { channelParams } from './channelParams'
import type { PickerStatus } from './StatusRow'

interface RegionFilter extends WeekFilter {
  status: PickerStatus | null
}

/** The page is opened with a day, and first shows the month of that day. */
export class DirectorReportStatisticsController extends WeekReportController<RegionFilter, ChannelRegionEntity, Date | string | undefined> {
  readonly report = this.reportOf(ChannelRegionEntity, '/appapi/channelRegion/dataGather', {
    getParams: (query) => ({
      ...channelParams(query),
      ...periodParams(query.filter),
    }),
  })

  protected initialFilter() {
    return { ...this.clearedFilter(), status: null }
  }

  /** Resets everything but the status. */
  protected override clearedFilter() {
    return createMonthFilter(monthStart(formatDay(this.args)))
  }
}
