/*
 * Answers the sales boards with sums over a period. Each handler picks its sellers by type and
 * tenant filter, asks `business.salesIn` for the sales of a period, and renames the sums to the
 * fields that its card expects. The bar chart differs: it asks for the sales dealer by dealer and
 * adds them up under a name.
 */
import { Hono } from 'hono'
import { dayRule, validate } from '../shared/refusals'
import { bodyOf, respond } from '../shared/responses'
import type { Business } from './Business'
import { barChart } from './barChart'
import { matchesTenantType } from './matchesTenantType'
import { periodOf, requestedPeriod, weeksOf } from './periods'

/**
 * The keys are the values of `channelTargetType`, the entries the properties to read from the
 * sales.
 */
const metrics = { 1: 'userCount', 2: 'yearCount', 3: 'billAmount', 4: 'saleAmount' } as const

/** The data of the cards on the sales boards. */
export const saleBoards = (business: Business) =>
  new Hono()
    .get('/appapi/warzone/getMonthWeek', (context) => respond(context, weeksOf(validate(context.req.query(), { date: dayRule }).date)))
    .post('/appapi/channelData/performanceDetail', async (context) => {
      const query = await bodyOf(context)
      const { dealers, departments } = business.sellers
      // Only a `tagId` of null includes the departments. With another value the sum covers dealers
      // alone.
      const sellers = query.tagId === null ? [...dealers, ...departments] : dealers
      const sales = business.salesIn(requestedPeriod(query)).of(...sellers.filter(matchesTenantType(query.agentTenantType)))
      return respond(context, {
        householdsCount: sales.userCount,
        yearsCount: sales.yearCount,
        billAmount: sales.billAmount,
        sellAmount: sales.saleAmount,
      })
    })
    .get('/appapi/warzone/getHomeDataGather', (context) => {
      const query = context.req.query()
      const departments = business.sellers.departments.filter(matchesTenantType(query.agentTenantType))
      const sales = business.salesIn(requestedPeriod(query)).of(...departments)
      // The amounts go out as text with two decimals here, so 1200 becomes "1200.00", while
      // `performanceDetail` passes them on unformatted.
      return respond(context, {
        sumUserCount: sales.userCount,
        sumYearCount: sales.yearCount,
        sumBillAmount: sales.billAmount.toFixed(2),
        sumSaleAmount: sales.saleAmount.toFixed(2),
      })
    })
    .post('/appapi/channelData/barStatistics', async (context) => {
      const { monthStart, agentTenantType, channelTargetType, channelLevelType } = await bodyOf(context)
      const metric = metrics[channelTargetType as keyof typeof metrics]
      const sales = business.salesIn(periodOf('month', monthStart))
      const dealers = business.sellers.dealers.filter(matchesTenantType(agentTenantType))
      // Sums by displayed name, so dealers under the same manager or region share one bar, as
      // would two managers with the same nickname.
      const values: Record<string, number> = {}
      for (const dealer of dealers) {
        // Level 2 groups by region, any other level by manager. The comparison is strict, so the
        // level must arrive as a number.
        const name = channelLevelType === 2 ? dealer.manager.region.regionName : dealer.manager.nickName
        values[name] = (values[name] ?? 0) + sales.of(dealer)[metric]
      }
      return respond(context, barChart(values))
    })
