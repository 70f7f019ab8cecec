import { useController } from '../../../../core/pages/NavigatorView'
import type { OperationsTotalReportEntity } from '../../../../records/operations'
import { ReportPage } from '../frame/ReportPage'
import { OperateTotalStatisticsController } from './OperateTotalStatisticsController'
import { totalColumns } from './operationsColumns'

const tableOf = ({ response }: { response: OperationsTotalReportEntity[] }) => ({ columns: totalColumns, rows: response })

/** The current numbers of users and memberships. */
export const OperateTotalStatisticsPage = () => (
  <ReportPage controller={useController(OperateTotalStatisticsController)} title="运营总数据报表" table={tableOf} />
)
