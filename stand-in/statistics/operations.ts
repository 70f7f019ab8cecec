import type { Business } from './Business'
import { matchesTenantType } from './matchesTenantType'
import type { MembershipOrder } from './orders'
import { isWithin, type Period, periodOf } from './periods'

/** Returns the orders of a period, and all orders whose membership has ended in it. Includes only sellers of the given tenant type. */
export function ordersOf(business: Business, period: Period, agentTenantType: unknown) {
  const isWanted = matchesTenantType(agentTenantType)
  const sold = business.ordersIn(period).filter(({ seller }) => isWanted(seller))
  const { from: today } = periodOf('day')
  const hasEnded = ({ endDay }: MembershipOrder) => endDay !== null && endDay < today && isWithin(endDay, period)
  const ended = business.ordersIn({ from: '', to: period.to }).filter((order) => hasEnded(order) && isWanted(order.seller))
  return { sold, ended }
}

/** Returns the numbers of users and memberships in a period, for sellers of the given tenant type. */
export function operationsIn(business: Business, period: Period, agentTenantType: unknown) {
  const { sold, ended } = ordersOf(business, period, agentTenantType)
  return {
    countUserTotal: sold.reduce((total, { newUsers }) => total + newUsers, 0),
    countMemberTotal: sold.filter(({ isRenewal }) => !isRenewal).length,
    countExpiredTotal: ended.length,
    countWaybillTotal: sold.reduce((total, { billAmount }) => total + billAmount, 0),
  }
}
