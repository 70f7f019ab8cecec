import type { Manner } from '../../../../core/BaseController'
import { list } from '../../../../records/mapping'
import { OperationsTotalReportEntity } from '../../../../records/operations'
import { chosenTenantType } from '../../chosenTenantType'
import { type Question, ReportController } from '../frame/ReportController'

export class OperateTotalStatisticsController extends ReportController<object, OperationsTotalReportEntity[]> {
  protected firstFilter() {
    return {}
  }

  protected send(_: Question<object>, options: Manner) {
    const params = { agentTenantType: chosenTenantType() }
    return this.getRequest(list(OperationsTotalReportEntity), '/appapi/operate/statistics/getBiOperationData', { ...options, params })
  }
}
