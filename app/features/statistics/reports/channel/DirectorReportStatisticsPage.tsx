import { useController } from '../../../../core/pages/NavigatorView'
import type { ChannelRegionEntity, ChannelRegionRows } from '../../../../records/channelReports'
import { decimalText } from '../../../../records/mapping'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem, type Cells } from '../frame/buildGridColumnItem'
import { MonthRow, WeekRow } from '../frame/filterRows'
import type { ReportResult } from '../frame/ReportController'
import { ReportPage } from '../frame/ReportPage'
import type { WeekFilter } from '../frame/WeekReportController'
import { DirectorReportStatisticsController } from './DirectorReportStatisticsController'
import { periodTable } from './periodTable'
import { StatusRow, staffStatuses } from './StatusRow'

const regionColumns: GridHeading<Cells<ChannelRegionRows>>[] = [
  buildGridColumnItem('大区名称', 'regionName', 65),
  buildGridColumnItem('大区总', 'channelDirector', 100),
]

const tableOf = (result: ReportResult<WeekFilter, ChannelRegionEntity>) => periodTable('regionName', regionColumns, result, decimalText)

/** Sales of the dealers of each region. */
export function DirectorReportStatisticsPage() {
  const controller = useController(DirectorReportStatisticsController)
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = () => (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
      <StatusRow filter={filter} options={staffStatuses} />
    </>
  )
  return (
    <ReportPage controller={controller} title="大区总监业绩报表" progress={({ timePlan }) => timePlan} table={tableOf} filters={filters} />
  )
}
