import { useController } from '../../../../core/pages/NavigatorView'
import type { WarzoneMonthDataEntity, WarzoneMonthDataRows } from '../../../../records/warZone'
import { TapButton } from '../../../../ui/buttons/TapButton'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { monthNumber } from '../../dates'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'
import { MonthRow } from '../frame/filterRows'
import { ReportPage } from '../frame/ReportPage'
import { departmentColumns, departmentTable } from './departmentBoard'
import { MonthStatisticsController } from './MonthStatisticsController'
import styles from './MonthStatisticsPage.module.css'

const isTotal = ({ agentName, warzoneName }: WarzoneMonthDataRows) => agentName === '合计' || warzoneName === 'Quillory合伙人总和'
const canBeEdited = (row: WarzoneMonthDataRows) => row.targetId !== null && !isTotal(row)

const columns: GridHeading<WarzoneMonthDataRows>[] = [
  ...departmentColumns('月完成率'),
  {
    title: '月末人数',
    columns: [buildGridColumnItem('销售', 'endSaleStaffCount'), buildGridColumnItem('后勤', 'endRearStaffCount')],
  },
  buildGridColumnItem('人均产能', 'capacity'),
  { name: 'remark', title: '备注', width: 110, text: () => '', cell: (row) => canBeEdited(row) && <RemarkButton row={row} /> },
  { name: 'task', title: '操作', width: 80, text: () => '', cell: (row) => canBeEdited(row) && <TaskButton row={row} /> },
]
const tableOf = ({ response }: { response: WarzoneMonthDataEntity }) => departmentTable(columns, response)

/** Targets and results of each department in a month. */
export function MonthStatisticsPage() {
  const controller = useController(MonthStatisticsController)
  const { filter } = controller
  return (
    <ReportPage
      controller={controller}
      title={({ month }) => `合伙人${monthNumber(month)}月看板`}
      progress={({ schedule }) => schedule}
      table={tableOf}
      filters={() => <MonthRow filter={filter} onChoose={(month) => (filter.month = month)} />}
    />
  )
}

function RemarkButton({ row }: { row: WarzoneMonthDataRows }) {
  const { editRemark } = useController(MonthStatisticsController)
  return (
    <TapButton onTap={() => editRemark(row)}>
      {row.remark && <span className={styles.remark}>{row.remark}</span>}
      编辑备注
    </TapButton>
  )
}

function TaskButton({ row }: { row: WarzoneMonthDataRows }) {
  const { configureTask } = useController(MonthStatisticsController)
  return <TapButton onTap={() => configureTask(row)}>配置任务</TapButton>
}
