/*
 * Builds the operations reports from the orders of a period. `countsOf` counts new members,
 * renewals and ended memberships; `totalRows` applies it to all time up to today, and the monthly
 * report applies it to two months and appends the all-time columns. Rows are matched by index,
 * which works because each list of packages is made from the same `packages` in the same order.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { vipTypes } from '../../selling/packages'
import { bodyOf, respond } from '../../shared/responses'
import type { Business } from '../Business'
import { operationsIn, ordersOf } from '../operations'
import { type MembershipOrder, memberTypes } from '../orders'
import { type Period, periodOf } from '../periods'
import { growthOf, rateOf } from './rates'

const packages = vipTypes.map(([, name]) => name)

/** The operations reports. They have a row for each package, and each row repeats the totals. */
export function membershipReports(business: Business) {
  function countsOf(period: Period, agentTenantType: unknown) {
    const { sold, ended } = ordersOf(business, period, agentTenantType)
    const members = sold.filter(({ isRenewal }) => !isRenewal)
    const renewals = sold.filter(({ isRenewal }) => isRenewal)
    // New members are divided by all new members, so 3 of 12 give "25.0%". Renewals are divided by
    // the memberships of that package that ended in the period. They need not belong to the same
    // customers, so 3 renewals with 2 ended memberships give "150.0%". If none ended, the rate is
    // "0%".
    return {
      ...operationsIn(business, period, agentTenantType),
      types: memberTypes.map((name) => partOf(name, countOf(members, 'memberType', name), members.length)),
      packages: packages.map((name) => partOf(name, countOf(members, 'package', name), members.length)),
      renewals: packages.map((name) => partOf(name, countOf(renewals, 'package', name), countOf(ended, 'package', name))),
    }
  }

  function totalRows(agentTenantType: unknown) {
    // Days are compared as text, and the empty text sorts before each day, so this period has no
    // beginning.
    const { types, packages, renewals, ...totals } = countsOf({ from: '', to: periodOf('day').to }, agentTenantType)
    // There are two member types, so from the third package on the columns taken from `types` are
    // undefined and drop out of the JSON.
    return packages.map(({ name, count, rate }, index) => ({
      userTotal: totals.countUserTotal,
      memberType: types[index]?.name,
      memberQuantity: types[index]?.count,
      memberProportion: types[index]?.rate,
      type: name,
      quantity: count,
      proportion: rate,
      expiredTotal: totals.countExpiredTotal,
      expiredTotalRate: rateOf(totals.countExpiredTotal, totals.countMemberTotal),
      renewalType: name,
      renewalQuantity: renewals[index]!.count,
      renewalRate: renewals[index]!.rate,
      waybillTotal: totals.countWaybillTotal,
    }))
  }

  return new Hono()
    .get('/appapi/operate/statistics/getBiOperationData', (context) => respond(context, totalRows(context.req.query('agentTenantType'))))
    .post('/appapi/operate/statistics/getBiOperationDataList', async (context) => {
      const { beginTime, endTime, agentTenantType } = await bodyOf(context)
      // Null or unreadable text gives an empty list. A missing `endTime` passes, because dayjs
      // takes undefined as now.
      if (!dayjs(endTime).isValid()) return respond(context, [])
      const month = countsOf(periodOf('month', endTime), agentTenantType)
      // Growth is measured against the whole month of `beginTime`, or against the month before
      // `endTime` if that is null or missing. A fall from 20 to 15 gives "-25.0%".
      const previousMonth = countsOf(periodOf('month', beginTime ?? dayjs(endTime).subtract(1, 'month')), agentTenantType)
      // `expiredMemberRate` is the month's share of all memberships that have ended so far,
      // whereas `expiredTotalRate` in the totals relates ended memberships to new members.
      const rows = totalRows(agentTenantType).map((totals, index) => ({
        month: endTime,
        countAddUser: month.countUserTotal,
        addMemberType: month.types[index]?.name,
        addQuantity: month.types[index]?.count,
        addProportion: month.types[index]?.rate,
        addMomRatio: month.types[index] && growthOf(previousMonth.types[index]!.count, month.types[index].count),
        addMemberPackageType: month.packages[index]!.name,
        addPackageQuantity: month.packages[index]!.count,
        addPackageProportion: month.packages[index]!.rate,
        addPackageMomRatio: growthOf(previousMonth.packages[index]!.count, month.packages[index]!.count),
        expiredMember: month.countExpiredTotal,
        expiredMemberRate: rateOf(month.countExpiredTotal, totals.expiredTotal),
        expiredMemberMomRatio: growthOf(previousMonth.countExpiredTotal, month.countExpiredTotal),
        addMemberRenewalType: month.renewals[index]!.name,
        addRenewalQuantity: month.renewals[index]!.count,
        addRenewalProportion: month.renewals[index]!.rate,
        addRenewalMomRatio: growthOf(previousMonth.renewals[index]!.count, month.renewals[index]!.count),
        monthWaybillCount: month.countWaybillTotal,
        ...totals,
      }))
      return respond(context, rows)
    })
}

const countOf = (orders: MembershipOrder[], key: 'memberType' | 'package', name: string) =>
  orders.filter((order) => order[key] === name).length
/**
 * A `whole` of 0 gives the rate "0%".
 */
const partOf = (name: string, count: number, whole: number) => ({ name, count, rate: rateOf(count, whole) })
