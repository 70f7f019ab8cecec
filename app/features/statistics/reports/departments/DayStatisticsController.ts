import type { PageRequestOptions } from '../../../../core/BaseController'
import { WarzoneDayDataEntity } from '../../../../records/warZone'
import { chosenTenantType } from '../../chosenTenantType'
import { dayOf, monthStart } from '../../dates'
import { type Question, ReportController } from '../frame/ReportController'

interface DayFilter {
  /** Its first day. */
  month: string
  keyword: string
}

export const pageSize = 40

/** Is opened with a day of the month to begin with. */
export class DayStatisticsController extends ReportController<DayFilter, WarzoneDayDataEntity, Date | string | undefined> {
  protected override readonly beginsWithLargest = true

  protected firstFilter() {
    return { month: monthStart(dayOf(this.args)), keyword: '' }
  }

  protected send({ filter, pageNum, order, desc }: Question<DayFilter>, options: PageRequestOptions<WarzoneDayDataEntity>) {
    const params = {
      monthStart: filter.month,
      searchKey: filter.keyword,
      pageNum,
      pageSize,
      orderBy: order && `${order} ${desc ? 'desc' : 'asc'}`,
      agentTenantType: chosenTenantType(),
    }
    return this.getRequest(WarzoneDayDataEntity, '/appapi/warzone/getDaysDataGather', { ...options, params })
  }
}
