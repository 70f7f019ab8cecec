/*
 * Calculates the rows of the two department reports: sales for each day of a month, and sales with
 * targets and staff for a month or week. Both work on groups of departments, so the same function
 * fills the row of one department and the row of a sum. A target that was not set stays null until
 * rates are calculated, where it counts as 0.
 */
import dayjs from 'dayjs'
import type { Business } from '../Business'
import { matchesTenantType } from '../matchesTenantType'
import { periodOf, requestedPeriod } from '../periods'
import type { SalesDepartment } from '../sellers'
import { shareOfMonth } from './periodFigures'
import { rateOf } from './rates'

/** Name of rows that contain sums. */
export const total = '合计'

/** Returns a function that adds up departments' sales, for each day of a month and for all of it. */
export function createDayFigures(business: Business, monthStart: string) {
  const sales = business.salesIn(periodOf('month', monthStart))
  // The sales of each day are looked up once here and reused for each row. `monthStart` must be a
  // full day, because its first eight characters are joined with the day number: "2024-03-01"
  // gives "2024-03-" and then "2024-03-05".
  const salesByDay = Array.from({ length: dayjs(monthStart).daysInMonth() }, (_, index) => {
    const day = String(index + 1).padStart(2, '0')
    return { day, sales: business.salesIn(periodOf('day', monthStart.slice(0, 8) + day)) }
  })
  return (departments: SalesDepartment[], agentName: string): Record<string, number | string> => {
    const monthSales = sales.of(...departments)
    const figures = salesByDay.map(({ day, sales: daySales }) => {
      const { userCount, yearCount, saleAmount } = daySales.of(...departments)
      return { [`userCount_${day}`]: userCount, [`yearCount_${day}`]: yearCount, [`saleAmount_${day}`]: saleAmount }
    })
    const sums = { sumUserCount: monthSales.userCount, sumYearCount: monthSales.yearCount, sumSaleAmount: monthSales.saleAmount }
    // An empty group gets the same keys, which the caller uses to find out the columns of the
    // month.
    return Object.assign({ agentName }, ...figures, sums)
  }
}

/** Returns a row for each department and the sum of each war zone, with the total at the end. */
export function departmentRows(business: Business, query: Record<string, string>) {
  const sales = business.salesIn(requestedPeriod(query))
  const month = periodOf('month', query.monthStart).from
  // Must fit the period of `sales`: with a `weekStart`, a quarter of the monthly target is
  // compared with the week's sales.
  const share = shareOfMonth[query.weekStart ? 'week' : 'month']
  const departments = business.sellers.departments.filter(matchesTenantType(query.agentTenantType))

  function figuresOf(group: SalesDepartment[]) {
    const targets = group.map((department) => business.targets.ofDepartment(department, month))
    // Each target is rounded before adding, so that a sum equals the rows above it. Two monthly
    // targets of 10 give 3 each for a week, and 6 together, not 5.
    const yearCountTarget = sumOf(targets.map((target) => shareOf(target.yearCountTarget, share)))
    const saleAmountTarget = sumOf(targets.map((target) => shareOf(target.saleAmountTarget, share)))
    const { yearCount, saleAmount } = sales.of(...group)
    // Staff at the start is the count of the previous month, staff at the end that of the month
    // itself. The sums are not null because `figuresOf` is called only with groups that have a
    // department.
    const [startCounts, endCounts] = [dayjs(month).subtract(1, 'month').format('YYYY-MM'), month].map((countMonth) => {
      const counts = group.map((department) => business.staffCounts.of(department, countMonth))
      return { sale: sumOf(counts.map(({ sale }) => sale))!, rear: sumOf(counts.map(({ rear }) => rear))! }
    })
    // The final staff count divides the sales. With no sales staff the divisor is 1, so 1200 gives
    // "1200.00" instead of infinity.
    return {
      yearCountTarget,
      saleAmountTarget,
      sumYearCount: String(yearCount),
      sumSaleAmount: saleAmount.toFixed(2),
      yearReachRate: rateOf(yearCount, yearCountTarget ?? 0),
      saleReachRate: rateOf(saleAmount, saleAmountTarget ?? 0),
      startSaleStaffCount: startCounts!.sale,
      startRearStaffCount: startCounts!.rear,
      endSaleStaffCount: String(endCounts!.sale),
      endRearStaffCount: String(endCounts!.rear),
      capacity: (saleAmount / Math.max(1, endCounts!.sale)).toFixed(2),
    }
  }

  const zones = business.sellers.warZones.flatMap((warZone) => {
    // Compares the objects themselves, so a department has to refer to the same war zone object
    // that `warZones` contains.
    const group = departments.filter((department) => department.warZone === warZone)
    if (!group.length) return []
    const rows = group.map((department) => {
      const { agentId, agentName, principal } = department
      const { targetId, remark } = business.targets.ofDepartment(department, month)
      return { ...warZone, agentId, agentName, principalName: principal.nickname, targetId, remark, ...figuresOf([department]) }
    })
    // Sum rows have no `targetId` or `remark`, since a target belongs to one department.
    return [...rows, { ...warZone, agentName: total, ...figuresOf(group) }]
  })
  return departments.length ? [...zones, { warzoneName: 'Quillory合伙人总和', agentName: total, ...figuresOf(departments) }] : []
}

/**
 * Keeps null apart from 0, as multiplying null would turn a target that was not set into 0.
 */
const shareOf = (target: number | null, share: number) => (target === null ? null : Math.round(target * share))

/** Returns null if there are only nulls. */
function sumOf(values: (number | null)[]): number | null {
  const givenValues = values.filter((value) => value !== null)
  return givenValues.length ? givenValues.reduce((sum, value) => sum + value, 0) : null
}
