/*
 * Lists paying customers with their memberships and supplies the choices for filtering them. A
 * request's filters are split in two: those on the customer are checked once, those on memberships
 * against each membership. Customers who pass, and whom the user may see, are converted to rows
 * with the seller and the remaining days of each membership.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import type { Customer, Membership } from '../people'
import { businessDivisions, divisionOf, vipTypes } from '../selling/packages'
import { dictionaryRows } from '../shared/dictionaryRows'
import { bodyOf, pageWithCounts, respond, userOf } from '../shared/responses'
import type { Area, World } from '../World'
import { isCustomerVisibleTo } from './intended'
import { payingUserTypes } from './options'

/** Customers who have bought a membership. */
export const deals: Area = (world) =>
  new Hono()
    .post('/appapi/userVipFollow/list', async (context) => {
      const query = await bodyOf(context)
      const user = userOf(world, context)
      const customers = world.people.customers.filter(
        (customer) => isCustomerVisibleTo(world, user, customer) && matches(world, customer, query),
      )
      return respond(
        context,
        pageWithCounts(customers, query, (customer) => payingUser(world, customer)),
      )
    })
    .get('/appapi/agentClient/returnType', (context) =>
      respond(context, {
        userTypeResList: dictionaryRows('paying_user_type', payingUserTypes),
        userVipTypeResList: dictionaryRows('vip_type', vipTypes),
      }),
    )
    .get('/appapi/userVipFollow/getBusinessDivisionType', (context) => respond(context, businessDivisions))

/**
 * Every value other than 个人 counts as a company.
 */
const userTypeOf = ({ userType }: Customer) => (userType === '个人' ? '1' : '2')

/**
 * A customer without memberships never matches, even without filters, because some() is false for
 * an empty list.
 */
function matches(world: World, customer: Customer, query: Record<string, any>) {
  const { mobile, nickname, userType } = query
  return (
    customer.memberships.some((membership) => membershipMatches(world, membership, query)) &&
    (!userType || userTypeOf(customer) === userType) &&
    customer.mobile.includes(mobile ?? '') &&
    customer.name.includes(nickname ?? '')
  )
}

/**
 * One membership has to meet all these filters by itself; two memberships that each meet half of
 * them do not count. Apart from the seller's name, which may match in part, and the dates, values
 * are compared as strings.
 */
function membershipMatches({ people }: World, membership: Membership, query: Record<string, any>) {
  const { saleNickName, vipType, isContractConfirm, vipBeginTime, vipEndTime } = query
  const { productLineType, sellerId, endDate } = membership
  // Accepts a missing value, a single one or a list: undefined becomes [], "2" becomes ["2"], and
  // a list stays as it is.
  const businessDivisionTypes = [query.businessDivisionTypes ?? []].flat()
  const productLineTypes = [query.productLineTypes ?? []].flat()
  // Divisions and product lines widen each other: a membership passes if it is in one of the
  // divisions or one of the lines. Only if both lists are empty does this filter not apply.
  const isAnyBusiness = !businessDivisionTypes.length && !productLineTypes.length
  // Both time limits apply to the end date and include the day itself. Dates are compared as text,
  // which works for year-month-day order. A membership without an end date fails either limit.
  return (
    (!saleNickName || people.userWith(sellerId)?.nickname.includes(saleNickName)) &&
    (!vipType || String(membership.vipType) === vipType) &&
    (!isContractConfirm || String(membership.isContractConfirm) === isContractConfirm) &&
    (isAnyBusiness ||
      businessDivisionTypes.includes(String(divisionOf(membership))) ||
      productLineTypes.includes(String(productLineType))) &&
    (!vipBeginTime || (endDate ?? '') >= vipBeginTime) &&
    (!vipEndTime || (endDate !== null && endDate <= vipEndTime))
  )
}

function payingUser({ people }: World, customer: Customer) {
  return {
    userId: customer.id,
    clientId: customer.id,
    nickname: customer.name,
    mobile: customer.mobile,
    avatar: customer.avatar,
    provinceName: customer.province,
    cityName: customer.city,
    userType: userTypeOf(customer),
    status: '0',
    userVipList: customer.memberships.map((membership) => {
      // The remaining days count from the start of today: a membership ending tomorrow has 1, one
      // ending today or earlier 0. Without an end date the value stays null.
      const { sellerId, endDate } = membership
      const seller = people.userWith(sellerId)
      return {
        ...membership,
        businessDivisionType: divisionOf(membership),
        residueVipDay: endDate && Math.max(0, dayjs(endDate).diff(dayjs().startOf('day'), 'day')),
        saleNickName: seller?.nickname,
        salePhonenumber: seller?.mobile,
      }
    }),
  }
}
