import type { Manner } from '../../../../core/BaseController'
import { WarzoneMonthDataEntity, type WeekEntity } from '../../../../records/warZone'
import { dayOf, monthStart } from '../../dates'
import type { Question } from '../frame/ReportController'
import { inMonth, type WeekArgs, type WeekFilter, WeekReportController, weekAt } from '../frame/WeekReportController'
import { departmentParams } from './departmentBoard'

export class WeekStatisticsController extends WeekReportController<WeekFilter, WarzoneMonthDataEntity, WeekArgs | undefined> {
  protected firstFilter() {
    return inMonth(monthStart(dayOf(this.args?.monthDate)))
  }

  protected override chooseWeek(weeks: WeekEntity[]) {
    return weekAt(weeks, this.args?.weekDateIndex)
  }

  protected send({ filter, pageNum }: Question<WeekFilter>, options: Manner) {
    const params = departmentParams(filter.month, filter.week?.start ?? null, pageNum)
    return this.getRequest(WarzoneMonthDataEntity, '/appapi/warzone/getDataGather', { ...options, params })
  }
}
