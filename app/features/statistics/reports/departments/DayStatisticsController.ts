import dayjs from 'dayjs'
import { WarzoneDayDataEntity } from '../../../../records/warZone'
import { chosenTenantType } from '../../chosenTenantType'
import { formatDay, monthStart } from '../../dates'
import { ReportController } from '../frame/ReportController'

interface DayFilter {
  /** The first day of the month. */
  month: string
  keyword: string
}

export const pageSize = 40

/** Whether the month has the column to sort by: a shorter month lacks `userCount_31`. */
const hasColumn = (month: string, order: string) => Number(order.split('_')[1] ?? 1) <= dayjs(month).daysInMonth()

/** The page is opened with a day, and first shows the month of that day. */
export class DayStatisticsController extends ReportController<DayFilter, WarzoneDayDataEntity, Date | string | undefined> {
  protected override readonly sortsDescendingFirst = true

  readonly report = this.reportOf(WarzoneDayDataEntity, '/appapi/warzone/getDaysDataGather', {
    method: 'get',
    getParams: ({ filter, pageNum, order, desc }) => ({
      monthStart: filter.month,
      searchKey: filter.keyword,
      pageNum,
      pageSize,
      orderBy: order && hasColumn(filter.month, order) ? `${order} ${desc ? 'desc' : 'asc'}` : null,
      agentTenantType: chosenTenantType(),
    }),
  })

  protected initialFilter() {
    return { month: monthStart(formatDay(this.args)), keyword: '' }
  }
}
