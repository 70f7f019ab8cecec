import { WarzoneMonthDataEntity, type WeekEntity } from '../../../../records/warZone'
import { dayOf, monthStart } from '../../dates'
import { weekAt } from '../../weeks'
import { createMonthFilter, type WeekArgs, type WeekFilter, WeekReportController } from '../frame/WeekReportController'
import { departmentParams } from './departmentBoard'

export class WeekStatisticsController extends WeekReportController<WeekFilter, WarzoneMonthDataEntity, WeekArgs | undefined> {
  readonly report = this.reportOf(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', {
    method: 'get',
    getParams: ({ filter, pageNum }) => departmentParams(filter.month, filter.week?.start ?? null, pageNum),
  })

  protected initialFilter() {
    return createMonthFilter(monthStart(dayOf(this.args?.monthDate)))
  }

  protected override chooseWeek(weeks: WeekEntity[]) {
    return weekAt(weeks, this.args?.weekDateIndex)
  }
}
