/*
 * Answers lookups of a chat partner's profile and of a customer's memberships, and draws business
 * licences. Both lookups go through `findCustomer`, which joins the wanted id with the right of
 * the requesting user to see that customer. The profile takes its signed contracts from
 * `signedContracts` and points to the licence route for the company's licence image. Staff are
 * looked up after customers, and get a shorter profile.
 */
import dayjs from 'dayjs'
import { type Context, Hono } from 'hono'
import { mayLookUpCustomer } from '../customers/intended'
import { type Customer, isInUse, type Membership } from '../people'
import { vipNameOf } from '../selling/packages'
import { escaped, svgFile } from '../shared/drawings'
import { refuse, respond, userOf } from '../shared/responses'
import { sendFile } from '../shared/sendFile'
import type { Area } from '../World'
import { signedContracts } from './contractPages'

/**
 * Account numbers are derived from the id and not stored: customer 12 has 880012. The membership
 * list finds its customer by computing the same number again.
 */
const accountNoOf = (id: number) => 880_000 + id

/**
 * The missing start date has to be tested first: such a membership is still waiting to begin, and
 * would otherwise be reported as in use or expired.
 */
const statusOf = (membership: Membership): [vipStatus: number, vipStatusText: string] => {
  if (!membership.startDate) return [2, '待生效']
  return isInUse(membership) ? [1, '生效中'] : [0, '已过期']
}

/**
 * Length of the whole term, not what is left of it: 2025-01-01 to 2026-01-01 gives 365. Without a
 * start date there is no term, hence null.
 */
const daysOf = ({ startDate, endDate }: Membership) => (startDate ? dayjs(endDate).diff(startDate, 'day') : null)

const licenceFolder = '/stand-in-files/licences'
/**
 * Company and name are escaped because they become part of the SVG markup, where a "<" or "&"
 * would break the image.
 */
const licenceOf = ({ company, name }: Customer) =>
  svgFile(
    `<svg xmlns="http://www.w3.org/2000/svg" width="840" height="600"><path fill="#fbf6e6" stroke="#b8963e" stroke-width="24" d="M12 12h816v576H12z"/><g font-family="serif" text-anchor="middle"><text x="420" y="250" font-size="72" font-weight="bold">营业执照</text><text x="420" y="330" font-size="32">${escaped(company)}</text><text x="420" y="385" font-size="28">法定代表人 ${escaped(name)}</text></g></svg>`,
  )

/** Details of chat partners, shown to staff. */
export const customerRecords: Area = (world) => {
  const { users, customers, userWith } = world.people

  function customerDetails(customer: Customer) {
    const { id, name, mobile, avatar, province, city, company, userType, ownerId } = customer
    const isCompany = userType === '企业'
    const owner = userWith(ownerId)
    const activeMemberships = customer.memberships.filter(isInUse)
    // Contracts come from the first membership in use whose contract is confirmed. If there is
    // none, `signfiles` stays empty, even if an expired membership had a confirmed contract.
    const signedMembership = activeMemberships.find(({ isContractConfirm }) => isContractConfirm)
    return {
      id,
      accountNo: accountNoOf(id),
      nickname: name,
      mobile,
      avatar,
      provinceName: province,
      cityName: city,
      userType: isCompany ? '3' : '1',
      userTypeInfo: `${userType}用户`,
      relationManagerList: owner ? [{ name: '业务员', accountName: owner.nickname, phone: Number(owner.mobile) }] : [],
      vipInfoList: activeMemberships.map((membership) => {
        const { vipType, startDate, endDate } = membership
        return {
          vipType,
          vipTypeName: vipNameOf(membership),
          residueVipDay: dayjs(endDate).diff(dayjs().startOf('day'), 'day'),
          vipValidDateStr: `${startDate}至${endDate}`,
        }
      }),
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
            resource: `${world.sites.files}${licenceFolder}/${id}.svg`,
          }
        : null,
      signfiles: signedMembership ? signedContracts(world, id, signedMembership.createTime) : [],
    }
  }

  // A customer whom the user may not look up is treated like one who doesn't exist, so the routes
  // can't give away the difference.
  const findCustomer = (context: Context, isWanted: (customer: Customer) => boolean) =>
    customers.find((customer) => isWanted(customer) && mayLookUpCustomer(world, userOf(world, context), customer))

  return new Hono()
    .get(`${licenceFolder}/:file{\\d+\\.svg}`, (context) => {
      const customer = customers.find(({ id }) => id === Number.parseInt(context.req.param('file'), 10))
      return customer ? sendFile(context, licenceOf(customer)) : context.notFound()
    })
    .get('/appapi/chatGroup/getUserDetails', (context) => {
      const { userId } = context.req.query()
      const customer = findCustomer(context, ({ imUserId }) => imUserId === userId)
      if (customer) return respond(context, customerDetails(customer))
      // Reached when no customer matches or the user may not see the one who does. The id can
      // still belong to a member of staff.
      const user = users.find(({ imUserId }) => imUserId === userId)
      if (!user) return refuse(context, '用户不存在')
      const { nickname, mobile, avatar, roleName } = user
      return respond(context, { id: user.suid, accountNo: user.suid, nickname, mobile, avatar, userType: '1', userTypeInfo: roleName })
    })
    .post('/appapi/appUser/getVipList', (context) => {
      const customer = findCustomer(context, ({ id }) => String(accountNoOf(id)) === context.req.query('accountNo'))
      if (!customer) return respond(context, [])
      // The last membership comes first. `toReversed` makes a copy, which leaves the customer's
      // own list in its order.
      const rows = customer.memberships.toReversed().map((membership) => {
        const [vipStatus, vipStatusText] = statusOf(membership)
        return { ...membership, vipTypeText: vipNameOf(membership), vipDay: daysOf(membership), vipStatus, vipStatusText }
      })
      return respond(context, rows)
    })
}
