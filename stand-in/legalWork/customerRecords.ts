import dayjs from 'dayjs'
import { Hono } from 'hono'
import { vipTypes } from '../customers/options'
import type { Customer } from '../people'
import { answer, refuse } from '../shared/answers'
import { svgAddress } from '../shared/drawings'
import { timeText } from '../shared/times'
import type { Area, World } from '../World'
import { signedContracts } from './contractPages'

const accountOf = (id: number) => 880_000 + id
const vipName = (vipType: number) => vipTypes.find(([value]) => value === String(vipType))?.[1]

interface Order {
  vipType: number
  createTime: string
  /** Null until the customer begins to use it. */
  startDate: string | null
  endDate: string | null
}

/** What a customer has bought, the newest first. Whoever has a group of their own has been a member for long. */
function ordersOf({ people }: World, { imUserId, memberships }: Customer): Order[] {
  if (!people.groups.some(({ kind, memberIds }) => kind !== 'expired' && memberIds.includes(imUserId))) return memberships.toReversed()
  const boughtBefore = (months: number, vipType: number) => {
    const start = dayjs().subtract(months, 'month')
    const [startDate, endDate] = [start, start.add(1, 'year')].map((day) => day.format('YYYY-MM-DD')) as [string, string]
    return { vipType, createTime: timeText(start), startDate, endDate }
  }
  return [{ ...boughtBefore(0, 3), startDate: null, endDate: null }, boughtBefore(4, 2), boughtBefore(16, 1), ...memberships]
}

const statusOf = ({ startDate, endDate }: Order): [vipStatus: number, vipStatusText: string] => {
  if (!startDate) return [2, '待生效']
  return dayjs(endDate).isBefore(dayjs(), 'day') ? [0, '已过期'] : [1, '生效中']
}

const daysOf = ({ startDate, endDate }: Order) => (startDate ? dayjs(endDate).diff(startDate, 'day') : null)

const licenceOf = ({ company, name }: Customer) =>
  svgAddress(
    `<svg xmlns="http://www.w3.org/2000/svg" width="840" height="600"><path fill="#fbf6e6" stroke="#b8963e" stroke-width="24" d="M12 12h816v576H12z"/><g font-family="serif" text-anchor="middle"><text x="420" y="250" font-size="72" font-weight="bold">营业执照</text><text x="420" y="330" font-size="32">${company}</text><text x="420" y="385" font-size="28">法定代表人 ${name}</text></g></svg>`,
  )

/** What staff see of whom they chat with. */
export const customerRecords: Area = (world) => {
  const { users, customers } = world.people

  function customerDetails(customer: Customer) {
    const { id, name, mobile, avatar, province, city, company, userType, ownerId } = customer
    const isCompany = userType === '企业'
    const owner = users.find(({ userId }) => userId === ownerId)
    const inUse = ordersOf(world, customer).filter((order) => statusOf(order)[0] === 1)
    return {
      id,
      accountNo: accountOf(id),
      nickname: name,
      mobile,
      avatar,
      provinceName: province,
      cityName: city,
      userType: isCompany ? '3' : '1',
      userTypeInfo: `${userType}用户`,
      relationManagerList: owner ? [{ name: '业务员', accountName: owner.nickname, phone: Number(owner.mobile) }] : [],
      vipInfoList: inUse.map(({ vipType, startDate, endDate }) => ({
        vipType,
        vipTypeName: vipName(vipType),
        residueVipDay: dayjs(endDate).diff(dayjs().startOf('day'), 'day'),
        vipValidDateStr: `${startDate}至${endDate}`,
      })),
      company: isCompany
        ? {
            companyName: company,
            creditCode: `91310000MA1FL${String(id).padStart(5, '0')}`,
            legalPerson: name,
            industryName: '批发和零售业',
            scaleName: '20-99人',
            provinceName: province,
            cityName: city,
            businessScope: '日用百货、办公用品、电子产品的销售；商务信息咨询；货物及技术的进出口业务。',
            principal: name,
            principalMobile: mobile,
            resource: licenceOf(customer),
          }
        : null,
      signfiles: inUse.length ? signedContracts(world, id) : [],
    }
  }

  return new Hono()
    .get('/appapi/chatGroup/getUserDetails', (context) => {
      const { userId } = context.req.query()
      const customer = customers.find(({ imUserId }) => imUserId === userId)
      if (customer) return answer(context, customerDetails(customer))
      const user = users.find(({ imUserId }) => imUserId === userId)
      if (!user) return refuse(context, '用户不存在')
      const { nickname, mobile, avatar, roleName } = user
      return answer(context, { id: user.suid, accountNo: user.suid, nickname, mobile, avatar, userType: '1', userTypeInfo: roleName })
    })
    .post('/appapi/appUser/getVipList', (context) => {
      const customer = customers.find(({ id }) => String(accountOf(id)) === context.req.query('accountNo'))
      if (!customer) return answer(context, [])
      const orders = ordersOf(world, customer).map((order) => {
        const [vipStatus, vipStatusText] = statusOf(order)
        return { ...order, vipTypeText: vipName(order.vipType), vipDay: daysOf(order), vipStatus, vipStatusText }
      })
      return answer(context, orders)
    })
}
