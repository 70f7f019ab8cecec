import { useController } from '../../../../core/pages/NavigatorView'
import type { ChannelAgentEntity, ChannelAgentRows } from '../../../../records/channelReports'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem, type Cells } from '../frame/buildGridColumnItem'
import { KeywordRow, MonthRow, WeekRow } from '../frame/filterRows'
import type { ReportResult } from '../frame/ReportController'
import { ReportPage } from '../frame/ReportPage'
import type { WeekFilter } from '../frame/WeekReportController'
import { AgentReportStatisticsController } from './AgentReportStatisticsController'
import { periodTable } from './periodTable'
import { dealerStatuses, StatusRow } from './StatusRow'

const sort = true

const dealerColumns: GridHeading<Cells<ChannelAgentRows>>[] = [
  buildGridColumnItem('名称', 'agentName', 120),
  buildGridColumnItem('负责人', 'principalName', 60),
  buildGridColumnItem('类型', 'tag', 60, { sort }),
  buildGridColumnItem('状态', 'status', 60, { sort }),
  buildGridColumnItem('所属大区', 'regionName', 80, { sort }),
  buildGridColumnItem('所在地', 'location', 100, { sort }),
  buildGridColumnItem('渠道经理', 'channelManager', 80, { sort }),
]

const tableOf = (result: ReportResult<WeekFilter, ChannelAgentEntity>) => periodTable('agentName', dealerColumns, result)

/** Sales of each dealer in a month and in one of its weeks. */
export function AgentReportStatisticsPage() {
  const controller = useController(AgentReportStatisticsController)
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = () => (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
      <StatusRow filter={filter} options={dealerStatuses} />
      <KeywordRow filter={filter} />
    </>
  )
  return (
    <ReportPage controller={controller} title="经销商业绩报表" progress={({ timePlan }) => timePlan} table={tableOf} filters={filters} />
  )
}
