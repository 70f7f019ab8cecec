/*
 * Answers three routes that set two dates side by side, one row for each sales figure. The routes
 * differ only in the sellers given to `compare`, which filters these by tenant type for each
 * request.
 */
import { type Context, Hono } from 'hono'
import { bodyOf, respond } from '../../shared/responses'
import type { Business } from '../Business'
import { matchesTenantType } from '../matchesTenantType'
import { periodOf } from '../periods'
import type { Seller } from '../sellers'
import { growthOf } from './rates'

const figures = { 户数: 'userCount', 年数: 'yearCount', 提单金额: 'billAmount', 销售金额: 'saleAmount' } as const

/** Compares two days or two months of the same sellers. */
export function comparisons(business: Business) {
  const { dealers, departments } = business.sellers

  const compare = (sellers: Seller[]) => async (context: Context) => {
    const { firstTime, secondTime, type, agentTenantType } = await bodyOf(context)
    const requestedSellers = sellers.filter(matchesTenantType(agentTenantType))
    // Just the number 1 selects days; another value, even the text "1", selects the whole months
    // around the dates.
    const salesOf = (date: string) => business.salesIn(periodOf(type === 1 ? 'day' : 'month', date)).of(...requestedSellers)
    const [firstSales, secondSales] = [salesOf(firstTime), salesOf(secondTime)]
    // Growth is measured from the first date: 40 and then 50 give the difference 10 and the ratio
    // "25.0%". A first figure of 0 gives "--".
    return respond(context, {
      list: Object.entries(figures).map(([name, key]) => ({
        type: name,
        firstNum: firstSales[key],
        secondNum: secondSales[key],
        difference: secondSales[key] - firstSales[key],
        ratio: growthOf(firstSales[key], secondSales[key]),
      })),
    })
  }

  return new Hono()
    .post('/appapi/dataAnalysis/allianceBusiness', compare(dealers))
    .post('/appapi/dataAnalysis/directSales', compare(departments))
    .post('/appapi/dataAnalysis/getMonthTotal', compare([...dealers, ...departments]))
}
