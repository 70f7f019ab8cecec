import { useController } from '../../../../core/pages/NavigatorView'
import type { WarzoneMonthDataEntity } from '../../../../records/warZone'
import { monthNumber } from '../../dates'
import { MonthRow, WeekRow } from '../frame/filterRows'
import { ReportPage } from '../frame/ReportPage'
import type { WeekFilter } from '../frame/WeekReportController'
import { departmentColumns, departmentTable } from './departmentBoard'
import { WeekStatisticsController } from './WeekStatisticsController'

const columns = departmentColumns('周完成率')
const tableOf = ({ response }: { response: WarzoneMonthDataEntity }) => departmentTable(columns, response)
const titleOf = ({ month, week }: WeekFilter) => `合伙人${monthNumber(month)}月${week?.order ? `第${week.order}` : ''}周看板`

/** Targets and results of each department in a week. */
export function WeekStatisticsPage() {
  const controller = useController(WeekStatisticsController)
  const { filter, chooseMonth, getMonthWeek } = controller
  const filters = () => (
    <>
      <MonthRow filter={filter} onChoose={chooseMonth} />
      <WeekRow filter={filter} getMonthWeek={getMonthWeek} />
    </>
  )
  return <ReportPage controller={controller} title={titleOf} progress={({ schedule }) => schedule} table={tableOf} filters={filters} />
}
