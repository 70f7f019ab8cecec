/*
 * Answers the board's requests by counting deals, cases and services anew each time, so no totals
 * are stored that could go stale. Each handler picks a period, narrows it to the tenants that
 * `showMode` selects, and shapes the result for the app. The permission check is registered before
 * the handlers, because Hono runs them in order; its pattern covers paths that end in "Data" or
 * "Case", so a route with another ending would need its own check.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { requirePermission } from '../shared/requirePermission'
import { respond } from '../shared/responses'
import { operationsIn } from '../statistics/operations'
import { type Period, periodOf } from '../statistics/periods'
import type { World } from '../World'
import { tenantTypeFor } from './showMode'

const toTexts = (counts: Record<string, number>) => Object.fromEntries(Object.entries(counts).map(([key, count]) => [key, String(count)]))

/** Returns a count for each month of a year, by the month's number. Leaves out months that have not begun. */
function countByMonth(year: string | undefined, count: (month: Period) => number) {
  const firstMonth = dayjs(`${year || dayjs().year()}-01-01`)
  // Only months at the end of the year can drop out, so index + 1 remains the month's number. In
  // the middle of March, the current year gives the keys 1 to 3; a future year gives an empty
  // object.
  const months = Array.from({ length: 12 }, (_, index) => firstMonth.add(index, 'month')).filter((month) => !month.isAfter(dayjs()))
  return Object.fromEntries(months.map((month, index) => [index + 1, count(periodOf('month', month))]))
}

/** The figures of the investment-promotion board, counted from the same deals and cases as the statistics. */
export function board(world: World) {
  const { business, caseWork } = world
  const allTime = { from: '', to: periodOf('day').to }
  return new Hono()
    .use('/appapi/merchantsData/:figures{.+Data|.+Case}', requirePermission(world, 'merchants_board'))
    .get('/appapi/merchantsData/operationData', (context) => {
      const countIn = (period: Period) => operationsIn(business, period, tenantTypeFor(context.req.query('showMode')))
      // The names on the left must stay in the order of the periods on the right.
      const [total, day, month, year] = [allTime, periodOf('day'), periodOf('month'), periodOf('year')].map(countIn)
      return respond(
        context,
        toTexts({
          userTotal: total!.countUserTotal,
          dayCountUser: day!.countUserTotal,
          monthCountUser: month!.countUserTotal,
          yearCountUser: year!.countUserTotal,
          memberTotal: total!.countMemberTotal,
          dayCountMember: day!.countMemberTotal,
          monthCountMember: month!.countMemberTotal,
          yearCountMember: year!.countMemberTotal,
        }),
      )
    })
    .get('/appapi/merchantsData/mediateData', (context) => {
      const cases = caseWork.casesIn(allTime, tenantTypeFor(context.req.query('showMode')))
      const closed = cases.filter(({ state }) => state !== 'open').length
      // Follow-ups and log entries are derived from the cases, not recorded: 10 cases of which 4
      // are closed give 10 × 2 + 4 = 24 follow-ups and 10 + 4 = 14 log entries.
      return respond(
        context,
        toTexts({
          debtTotal: cases.reduce((total, { debt }) => total + debt, 0),
          bondDebtorCount: cases.length,
          followTotal: cases.length * 2 + closed,
          logCount: cases.length + closed,
        }),
      )
    })
    .get('/appapi/merchantsData/followCase', (context) => {
      const { showMode, year } = context.req.query()
      return respond(
        context,
        countByMonth(year, (month) => caseWork.casesIn(month, tenantTypeFor(showMode)).length),
      )
    })
    .get('/appapi/merchantsData/finishCase', (context) => {
      const { showMode, year } = context.req.query()
      // Takes the same cases as `followCase` for a month and keeps those no longer open, so a
      // month's finished count cannot exceed its total. The month is the one `casesIn` assigns to
      // the case, which need not be the month it was closed.
      const countFinished = (month: Period) =>
        caseWork.casesIn(month, tenantTypeFor(showMode)).filter(({ state }) => state !== 'open').length
      return respond(context, countByMonth(year, countFinished))
    })
    .get('/appapi/merchantsData/legalData', (context) => {
      const serviceCounts = caseWork.servicesIn(allTime, tenantTypeFor(context.req.query('showMode')))
      return respond(
        context,
        toTexts({
          madeCount: serviceCounts.customContractTotal!,
          auditCount: serviceCounts.auditContractTotal!,
          lawyerLetterCount: serviceCounts.lawyerletterTotal!,
          writCount: serviceCounts.forwriteWritTotal!,
        }),
      )
    })
    .get('/appapi/merchantsData/wordOrderData', (context) => {
      const { showMode, year } = context.req.query()
      // Both series below call this for each month, so finished and new orders come from the same
      // selection.
      const ordersIn = (month: Period) => caseWork.workOrdersIn(month, tenantTypeFor(showMode))
      return respond(context, {
        finishData: countByMonth(year, (month) => ordersIn(month).done),
        newData: countByMonth(year, (month) => ordersIn(month).waiting),
      })
    })
    .get('/appapi/merchantsData/conversationData', (context) => {
      const { showMode, year, month } = context.req.query()
      const chosenYear = year || dayjs().year()
      // Year 2024 with month 3 covers March 2024; without a month, the whole year is counted.
      const period = month ? periodOf('month', `${chosenYear}-${month}-01`) : periodOf('year', `${chosenYear}-01-01`)
      const serviceCounts = caseWork.servicesIn(period, tenantTypeFor(showMode))
      // `allCount` also includes `elseTotal`, which is not sent separately: 5 calls, 3
      // consultations and 2 others give 10, more than the two visible counts together.
      return respond(
        context,
        toTexts({
          userCount: serviceCounts.phoneTotal!,
          legalCount: serviceCounts.consultTotal!,
          allCount: serviceCounts.phoneTotal! + serviceCounts.consultTotal! + serviceCounts.elseTotal!,
        }),
      )
    })
}
