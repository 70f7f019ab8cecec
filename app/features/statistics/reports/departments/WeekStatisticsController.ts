import { WarzoneMonthDataEntity, type WeekEntity } from '../../../../records/warZone'
import { formatDay, monthStart } from '../../dates'
import { findWeek } from '../../weeks'
import { createMonthFilter, type WeekArgs, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { departmentParams } from './departmentBoard'

export class WeekStatisticsController extends WeekReportController<WeekFilter, WarzoneMonthDataEntity, WeekArgs | undefined> {
  readonly report = this.reportOf(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', {
    method: 'get',
    getParams: ({ filter, pageNum }) => departmentParams(filter.month, filter.week?.start ?? null, pageNum),
  })

  protected initialFilter() {
    return createMonthFilter(monthStart(formatDay(this.args?.monthDate)))
  }

  protected override chooseWeek(weeks: WeekEntity[]) {
    return findWeek(weeks, this.args?.weekDateIndex)
  }
}
