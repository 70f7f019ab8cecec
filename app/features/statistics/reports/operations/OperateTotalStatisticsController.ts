import { list } from '../../../../records/mapping'
import { OperationsTotalReportEntity } from '../../../../records/operations'
import { chosenTenantType } from '../../chosenTenantType'
import { ReportController } from '../frame/ReportController'

export class OperateTotalStatisticsController extends ReportController<object, OperationsTotalReportEntity[]> {
  readonly report = this.reportOf(list(OperationsTotalReportEntity), '/appapi/operate/statistics/getBiOperationData', {
    method: 'get',
    getParams: () => ({ agentTenantType: chosenTenantType() }),
  })

  protected initialFilter() {
    return {}
  }
}
