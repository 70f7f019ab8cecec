import dayjs from 'dayjs'
import { Hono } from 'hono'
import type { Customer } from '../people'
import { answer, bodyOf, pageWithCounts } from '../shared/answers'
import { dictionaryRows } from '../shared/dictionaryRows'
import type { Area, World } from '../World'
import type { Membership } from './facts'
import { businessDivisions, payingUserTypes, vipTypes } from './options'

/** Customers who have bought a membership. */
export const deals: Area = (world) =>
  new Hono()
    .post('/appapi/userVipFollow/list', async (context) => {
      const query = await bodyOf(context)
      const found = world.people.customers.filter((customer) => matches(world, customer, query))
      return answer(
        context,
        pageWithCounts(found, query, (customer) => payingUser(world, customer)),
      )
    })
    .get('/appapi/agentClient/returnType', (context) =>
      answer(context, {
        userTypeResList: dictionaryRows('paying_user_type', payingUserTypes),
        userVipTypeResList: dictionaryRows('vip_type', vipTypes),
      }),
    )
    .get('/appapi/userVipFollow/getBusinessDivisionType', (context) => answer(context, businessDivisions))

const userTypeOf = ({ userType }: Customer) => (userType === '个人' ? '1' : '2')
const sellerOf = ({ people }: World, { ownerId }: Customer) => people.users.find(({ userId }) => userId === ownerId)

function matches(world: World, customer: Customer, query: Record<string, any>) {
  const { mobile, nickname, saleNickName, userType } = query
  return (
    customer.memberships.some((membership) => hasSold(membership, query)) &&
    (!userType || userTypeOf(customer) === userType) &&
    customer.mobile.includes(mobile ?? '') &&
    customer.name.includes(nickname ?? '') &&
    (sellerOf(world, customer)?.nickname ?? '').includes(saleNickName ?? '')
  )
}

function hasSold(membership: Membership, query: Record<string, any>) {
  const { vipType, isContractConfirm, businessDivisionTypes = [], productLineTypes = [], vipBeginTime, vipEndTime } = query
  const { businessDivisionType, productLineType, endDate } = membership
  const isAnyBusiness = !businessDivisionTypes.length && !productLineTypes.length
  return (
    (!vipType || String(membership.vipType) === vipType) &&
    (!isContractConfirm || String(membership.isContractConfirm) === isContractConfirm) &&
    (isAnyBusiness || businessDivisionTypes.includes(String(businessDivisionType)) || productLineTypes.includes(String(productLineType))) &&
    (!vipBeginTime || (endDate ?? '') >= vipBeginTime) &&
    (!vipEndTime || (endDate !== null && endDate <= vipEndTime))
  )
}

function payingUser(world: World, customer: Customer) {
  const seller = sellerOf(world, customer)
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
    userVipList: customer.memberships.map((membership) => ({
      ...membership,
      residueVipDay: membership.endDate && Math.max(0, dayjs(membership.endDate).diff(dayjs().startOf('day'), 'day')),
      saleNickName: seller?.nickname,
      salePhonenumber: seller?.mobile,
    })),
  }
}
