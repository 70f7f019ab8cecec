import dayjs from 'dayjs'
import type { Business, Sales } from '../Business'
import { periodOf, requestedPeriod } from '../periods'
import type { Seller } from '../sellers'
import { rateOf } from './rates'

const spans = ['day', 'week', 'month'] as const
type Span = (typeof spans)[number]

/** Columns for each period. The sort keys begin with the period: `dayUserCount`. */
const figures = ['UserCount', 'YearCount', 'BillAmount', 'SaleAmount', 'TargetValue', 'RealityValue', 'ReachRate']
export const periodKeys = spans.flatMap((span) => figures.map((figure) => span + figure))

/** Each period's share of the monthly target. */
export const shareOfMonth: Record<Span, number> = { day: 1 / 30, week: 1 / 4, month: 1 }
const nothingSold: Sales = { userCount: 0, yearCount: 0, billAmount: 0, saleAmount: 0 }

/**
 * Returns a function that compares sellers' sales with their targets: today, in the requested week, and in the requested month.
 */
export function createPeriodFigures(business: Business, { monthStart, weekStart }: Record<string, any>) {
  const month = periodOf('month', monthStart)
  const sales = {
    day: business.salesIn(periodOf('day')),
    week: weekStart ? business.salesIn(requestedPeriod({ weekStart })) : null,
    month: business.salesIn(month),
  }
  const targetOf = (seller: Seller) =>
    seller.warZone ? (business.targets.ofDepartment(seller, month.from).saleAmountTarget ?? 0) : business.targets.ofDealer(seller)

  return (sellers: Seller[]): Record<string, number | string> => {
    const target = sellers.reduce((sum, seller) => sum + targetOf(seller), 0)
    return Object.assign({}, ...spans.map((span) => figuresOf(span, sales[span]?.of(...sellers) ?? nothingSold, target)))
  }
}

function figuresOf(span: Span, { userCount, yearCount, billAmount, saleAmount }: Sales, monthTarget: number) {
  const target = Math.round(monthTarget * shareOfMonth[span])
  const values = [userCount, yearCount, billAmount, saleAmount, target, saleAmount, rateOf(saleAmount, target)]
  return Object.fromEntries(figures.map((figure, index) => [span + figure, values[index]]))
}

/** Returns the sums of the columns, over all pages. */
export const totalsOf = (rows: Record<string, any>[]) =>
  Object.fromEntries(
    periodKeys.filter((key) => !key.endsWith('Rate')).map((key) => [`${key}Total`, rows.reduce((sum, row) => sum + row[key], 0)]),
  )

/** Today's columns are visible only in the current month. `timePlan` is the part of the month that has passed. */
export function monthProgress({ monthStart }: Record<string, any>) {
  const [today, month] = [dayjs(), dayjs(monthStart)]
  const todayVisible = today.isSame(month, 'month')
  const elapsedShare = todayVisible ? today.date() / today.daysInMonth() : today.isAfter(month) ? 1 : 0
  return { todayVisible, weekVisible: true, timePlan: `${Math.round(elapsedShare * 100)}%` }
}
