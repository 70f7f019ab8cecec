import dayjs from 'dayjs'
import { list } from '../../../../records/mapping'
import { OperationsMonthDetailReportEntity } from '../../../../records/operations'
import { chosenTenantType } from '../../chosenTenantType'
import { ReportController } from '../frame/ReportController'

/** Returns the previous month, such as "2024-04" for "2024-05". Null if `month` is not a valid month. */
function monthBefore(month: string | undefined): string | null {
  const date = dayjs(month)
  return month?.includes('-') && date.isValid() ? date.subtract(1, 'month').format('YYYY-MM') : null
}

/** The page is opened with a month, such as "2024-05". */
export class OperateDetailStatisticsController extends ReportController<object, OperationsMonthDetailReportEntity[], string | undefined> {
  readonly report = this.reportOf(list(OperationsMonthDetailReportEntity), '/appapi/operate/statistics/getBiOperationDataList', {
    getParams: () => ({
      beginTime: monthBefore(this.args),
      agentTenantType: chosenTenantType(),
      endTime: this.args ?? null,
    }),
  })

  protected initialFilter() {
    return {}
  }
}
