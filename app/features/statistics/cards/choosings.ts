/*
 * Defines what a statistics card can let the user choose: nothing, a range of days, a day, a
 * month, a year, or a month with a metric. Each choice starts at today and is changed through
 * chips, which return a new choice or undefined when nothing is to change. The chip lists are
 * built once and shared by the cards, so a chip must hold no state of its own.
 */
import { showTextToast } from '../../../core/pages/toast'
import { today } from '../dates'
import type { Chip, Choosing } from './CardData'
import { dateChip } from './dateChip'
import { optionChip, type StatisticsFilterType } from './optionChip'

export const nothingToChoose: Choosing<null> = { start: () => null, chips: () => [] }

export interface Days {
  from: string
  to: string
}
const daysInOrder = (chip: Chip<Days>, why: string): Chip<Days> => ({
  ...chip,
  async choose(days) {
    const chosen = await chip.choose(days)
    // Comparing the strings is enough because days are written as YYYY-MM-DD. From 2024-03-10 to
    // 2024-03-05 is rejected with a toast and undefined; two equal days pass as a range of one
    // day.
    if (!chosen || chosen.from <= chosen.to) return chosen
    showTextToast(why)
    return undefined
  },
})
const dayChips = [
  daysInOrder(dateChip('开始日期', 'day', 'from'), '开始时间不能大于结束时间！'),
  daysInOrder(dateChip('结束日期', 'day', 'to'), '结束时间不能小于开始时间！'),
]
export const choosingDays: Choosing<Days> = { start: () => ({ from: today(), to: today() }), chips: () => dayChips }

const dayChip = [dateChip<{ day: string }>('日期', 'day', 'day')]
export const choosingDay: Choosing<{ day: string }> = { start: () => ({ day: today() }), chips: () => dayChip }

const monthChip = [dateChip<{ month: string }>('月份', 'month', 'month')]
export const choosingMonth: Choosing<{ month: string }> = { start: () => ({ month: today() }), chips: () => monthChip }

const yearChip = [dateChip<{ year: string }>('年份', 'year', 'year')]
export const choosingYear: Choosing<{ year: string }> = { start: () => ({ year: today() }), chips: () => yearChip }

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
export const choosingMetric: Choosing<MetricOfMonth> = {
  // The assertion holds as long as `metricFilterTypes` has at least one entry.
  start: () => ({ month: today(), metric: metricFilterTypes[0]! }),
  chips: () => metricChips,
}
