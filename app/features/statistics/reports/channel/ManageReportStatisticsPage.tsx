import { useController } from '../../../../core/pages/NavigatorView'
import type { ChannelManageEntity, ChannelManageRows } from '../../../../records/channelReports'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem, type Cells } from '../frame/buildGridColumnItem'
import { KeywordRow, MonthRow, OptionRow, WeekRow } from '../frame/filterRows'
import type { ReportResult } from '../frame/ReportController'
import { ReportPage } from '../frame/ReportPage'
import type { WeekFilter } from '../frame/WeekReportController'
import { ManageReportStatisticsController } from './ManageReportStatisticsController'
import { periodTable } from './periodTable'
import { StatusRow, staffStatuses } from './StatusRow'

const managerColumns: GridHeading<Cells<ChannelManageRows>>[] = [buildGridColumnItem('姓名', 'nickName', 100)]

const tableOf = (result: ReportResult<WeekFilter, ChannelManageEntity>) => periodTable('nickName', managerColumns, result)

/** Sales of the dealers of each channel manager. */
export function ManageReportStatisticsPage() {
  const controller = useController(ManageReportStatisticsController)
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = () => (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
      <KeywordRow filter={filter} />
      <StatusRow filter={filter} options={staffStatuses} />
      <OptionRow
        label="请选择"
        options={controller.getChannelManage}
        chosen={filter.manager}
        nameOf={({ value }) => value}
        onChoose={(manager) => (filter.manager = manager)}
      />
    </>
  )
  return (
    <ReportPage controller={controller} title="渠道经理业绩报表" progress={({ timePlan }) => timePlan} table={tableOf} filters={filters} />
  )
}
