import type { GridGroup, GridHeading } from '../../../../ui/grid/GridColumn'
import { buildGridColumnItem, type Cells } from '../frame/buildGridColumnItem'
import type { ReportResult } from '../frame/ReportController'
import { countPages, type ReportTable } from '../frame/ReportTable'
import type { WeekFilter } from '../frame/WeekReportController'
import { pageSize } from './channelParams'

const figureTitles = {
  UserCount: 'VIP户数',
  YearCount: 'VIP年数',
  BillAmount: '提单金额',
  SaleAmount: '销售金额',
  TargetValue: '目标',
  RealityValue: '实际',
  ReachRate: '达成率',
} as const

type FigureName = keyof typeof figureTitles
const periodNames = ['day', 'week', 'month'] as const
type PeriodName = (typeof periodNames)[number]

/** The figures of a row in each of the three periods, such as `dayUserCount` and `weekUserCount`. */
type PeriodFigures = { [Name in `${PeriodName}${FigureName}`]: unknown }
/** The totals of all rows. */
type PeriodTotals = { [Name in `${PeriodName}${Exclude<FigureName, 'ReachRate'>}Total`]: number | null }

const figureNames = Object.keys(figureTitles) as FigureName[]

const columnsOf = (period: PeriodName) =>
  figureNames.map((figure) =>
    buildGridColumnItem<Cells<PeriodFigures>>(figureTitles[figure], `${period}${figure}`, 80, {
      sort: true,
      missing: figure === 'ReachRate' ? '' : '0',
    }),
  )

/** Seven columns each for the week and the month, and for today if the response includes it. */
function periodColumns({ month, week }: WeekFilter, todayVisible: boolean | null): GridGroup<Cells<PeriodFigures>>[] {
  const monthName = `${month.slice(0, 4)}年${month.slice(5, 7)}月`
  return [
    ...(todayVisible ? [{ title: '今日数据', columns: columnsOf('day') }] : []),
    { title: `${monthName}${week?.order ? `第${week.order}周` : '周'}数据`, columns: columnsOf('week') },
    { title: `${monthName}数据`, columns: columnsOf('month') },
  ]
}

function totalsOf(response: PeriodTotals, amountText: (amount: number) => string): Cells<PeriodFigures> {
  const totals: Record<string, string> = {}
  for (const period of periodNames)
    for (const figure of figureNames) {
      if (figure === 'ReachRate') continue
      const total = response[`${period}${figure}Total`] ?? 0
      totals[`${period}${figure}`] = figure.endsWith('Count') ? String(total) : amountText(total)
    }
  return totals
}

interface PeriodResponse<Row> extends PeriodTotals {
  records: Row[] | null
  total: number | null
  todayVisible: boolean | null
}

/**
 * A table with figures for three periods, and with their totals in the last row: `periodTable('agentName', dealerColumns,
 * result)`. `name` is the field with the name of a row.
 */
export function periodTable<Row extends PeriodFigures>(
  name: keyof Row,
  columns: GridHeading<Cells<Row>>[],
  { query, response }: ReportResult<WeekFilter, PeriodResponse<Row>>,
  amountText: (amount: number) => string = String,
): ReportTable<Cells<Row>> {
  const { records, total, todayVisible } = response
  const totals = { [name]: '合计', ...totalsOf(response, amountText) } as Cells<Row>
  return {
    columns: [...columns, ...periodColumns(query.filter, todayVisible)],
    rows: records?.length ? [...records, totals] : [],
    pages: countPages(total, pageSize),
  }
}
