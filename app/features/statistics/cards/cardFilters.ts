import { choosePeriodDate, type Period } from '../../../ui/dates/Period'
import { today } from '../dates'
import type { CardFilter, Chip } from './CardData'
import { dateChip } from './dateChip'
import { optionChip, type StatisticsFilterType } from './optionChip'

export const noFilter: CardFilter<null> = { getInitialChoice: () => null, chips: () => [] }

const periodDateChip = (name: string, end: keyof Period): Chip<Period> => ({
  name,
  text: (days) => days[end],
  choose: (days) => choosePeriodDate(days, end),
})
const periodChips = [periodDateChip('开始日期', 'from'), periodDateChip('结束日期', 'to')]
export const daysFilter: CardFilter<Period> = { getInitialChoice: () => ({ from: today(), to: today() }), chips: () => periodChips }

const dayChips = [dateChip<{ day: string }>('日期', 'day', 'day')]
export const dayFilter: CardFilter<{ day: string }> = { getInitialChoice: () => ({ day: today() }), chips: () => dayChips }

const monthChips = [dateChip<{ month: string }>('月份', 'month', 'month')]
export const monthFilter: CardFilter<{ month: string }> = { getInitialChoice: () => ({ month: today() }), chips: () => monthChips }

const yearChips = [dateChip<{ year: string }>('年份', 'year', 'year')]
export const yearFilter: CardFilter<{ year: string }> = { getInitialChoice: () => ({ year: today() }), chips: () => yearChips }

const metricFilterTypes: StatisticsFilterType[] = [
  { name: '户数', type: 1 },
  { name: '年数', type: 2 },
  { name: '提单金额', type: 3 },
  { name: '销售金额', type: 4 },
]
export interface MetricOfMonth {
  month: string
  metric: StatisticsFilterType
}
const metricChips = [dateChip<MetricOfMonth>('月份', 'month', 'month'), optionChip<MetricOfMonth>('指标', metricFilterTypes, 'metric')]
export const metricFilter: CardFilter<MetricOfMonth> = {
  getInitialChoice: () => ({ month: today(), metric: metricFilterTypes[0]! }),
  chips: () => metricChips,
}
