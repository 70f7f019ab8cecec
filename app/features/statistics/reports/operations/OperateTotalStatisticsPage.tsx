import { useController } from '../../../../core/pages/NavigatorView'
import type { OperationsTotalReportEntity } from '../../../../records/operations'
import { ReportPage } from '../frame/ReportPage'
import { OperateTotalStatisticsController } from './OperateTotalStatisticsController'
import { totalColumns } from './operationsColumns'

const tableOf = ({ answer }: { answer: OperationsTotalReportEntity[] }) => ({ columns: totalColumns, rows: answer })

/** How users and memberships stand. */
export const OperateTotalStatisticsPage = () => (
  <ReportPage controller={useController(OperateTotalStatisticsController)} title="运营总数据报表" table={tableOf} />
)
