import { observer } from 'mobx-react-lite'
import type { PageRequestOptions } from '../../../core/BaseController'
import { useController } from '../../../core/NavigatorView'
import { list } from '../../../records/mapping'
import { OperationsTotalReportEntity } from '../../../records/operations'
import { chosenTenantType } from '../chosenTenantType'
import { type Question, ReportController, type Shown } from './frame/ReportController'
import { ReportPage } from './frame/ReportPage'
import { totalColumns } from './operationsColumns'

class OperateTotalStatisticsController extends ReportController<object, OperationsTotalReportEntity[]> {
  protected firstFilter() {
    return {}
  }

  protected send(_: Question<object>, options: PageRequestOptions<OperationsTotalReportEntity[]>) {
    const params = { agentTenantType: chosenTenantType() }
    return this.getRequest(list(OperationsTotalReportEntity), '/appapi/operate/statistics/getBiOperationData', { ...options, params })
  }
}

const tableOf = ({ answer }: Shown<object, OperationsTotalReportEntity[]>) => ({ columns: totalColumns, rows: answer })

export const OperateTotalStatisticsPage = observer(function OperateTotalStatisticsPage() {
  return <ReportPage controller={useController(OperateTotalStatisticsController)} title="运营总数据报表" table={tableOf} />
})
