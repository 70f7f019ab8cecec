import dayjs from 'dayjs'
import { useController } from '../../../../core/pages/NavigatorView'
import { decimalText } from '../../../../records/mapping'
import type { WarzoneDayDataEntity } from '../../../../records/warZone'
import type { GridColumn, GridGroup, GridHeading } from '../../../../ui/grid/GridColumn'
import { monthNumber } from '../../dates'
import { KeywordRow, MonthRow } from '../frame/filterRows'
import type { ReportResult } from '../frame/ReportController'
import { ReportPage } from '../frame/ReportPage'
import { countPages } from '../frame/ReportTable'
import { DayStatisticsController, pageSize } from './DayStatisticsController'

/** A department has fields for each day of the month, so they are read by name. */
type Department = Record<string, unknown>

const sorts = true
const tagNames = new Map<unknown, string>([
  ['1', '合伙人'],
  ['2', '加盟'],
  ['3', '特约'],
])

const departmentColumns: GridColumn<Department>[] = [
  { name: 'agentName', title: '部门/日期', text: ({ agentName }) => String(agentName ?? '') },
  { name: 'agentTag', title: '类型', sorts, text: ({ agentTag }) => tagNames.get(agentTag) ?? '' },
]

const countColumn = (title: string, name: string): GridColumn<Department> => ({
  name,
  title,
  sorts,
  text: (row) => String(row[name] ?? 0),
})

/** The sales of a day or of the whole month. `userField`, `yearField` and `amountField` are names of fields. */
const salesColumns = (title: string, userField: string, yearField: string, amountField: string): GridGroup<Department> => ({
  title,
  columns: [
    countColumn('户数', userField),
    countColumn('年份', yearField),
    { name: amountField, title: '金额', sorts, text: (row) => decimalText(Number(row[amountField] ?? 0)) },
  ],
})

function columnsOf(month: string): GridHeading<Department>[] {
  const days = Array.from({ length: dayjs(month).daysInMonth() }, (_, index) => {
    const day = String(index + 1).padStart(2, '0')
    return salesColumns(`${monthNumber(month)}月${index + 1}号`, `userCount_${day}`, `yearCount_${day}`, `saleAmount_${day}`)
  })
  return [...departmentColumns, ...days, salesColumns('合计', 'sumUserCount', 'sumYearCount', 'sumSaleAmount')]
}

const tableOf = ({ query, response }: ReportResult<{ month: string }, WarzoneDayDataEntity>) => ({
  columns: columnsOf(query.filter.month),
  rows: (response.rows ?? []) as Department[],
  headerRowHeight: 40,
  pages: countPages(response.total, pageSize),
})

/** Sales of each department on every day of a month. */
export function DayStatisticsPage() {
  const controller = useController(DayStatisticsController)
  const { filter } = controller
  const filters = () => (
    <>
      <MonthRow filter={filter} onChoose={(month) => (filter.month = month)} />
      <KeywordRow filter={filter} label="关键词" hintText="输入关键词" />
    </>
  )
  return <ReportPage controller={controller} title="业绩每日看板" table={tableOf} filters={filters} />
}
