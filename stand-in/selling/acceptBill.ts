import dayjs from 'dayjs'
import { businessDivisions } from '../customers/options'
import { timeText } from '../shared/times'
import { memberTypes, packages as packageNames } from '../statistics/orders'
import type { World } from '../World'
import type { Bill } from './Bills'
import { openingFee } from './fees'
import { packageWith } from './packages'

/** The bill has passed its review: the customer has what they bought, and whoever sold it has one sale more. */
export function acceptBill({ business, pushes }: World, bill: Bill & { form: Record<string, any> }) {
  const { account, submittedBy, form } = bill
  const { customer, userType: holder } = account
  const bought = packageWith(form.vid)!
  const { vipType, productLineType, years } = bought
  const amount = Number(form.practicalMoney)
  const fee = form.vipType ? Number(form.billLadingMoney) : form.ladingPaymentType ? 0 : openingFee(bought, amount)
  const freeDays = form.needGiveDays ? Number(bought.giveVipDays) : 0
  const [today, end] = [dayjs(), dayjs().add(years, 'year').add(freeDays, 'day')].map((day) => day.format('YYYY-MM-DD')) as [string, string]
  Object.assign(bill, { status: '3', auditTime: timeText() })

  business.add({
    seller: business.sellerOf(submittedBy),
    day: today,
    endDay: end,
    years,
    memberType: memberTypes[holder === '3' ? 1 : 0],
    package: packageNames[vipType - 1]!,
    isRenewal: customer.memberships.length > 0,
    saleAmount: amount,
    billAmount: fee,
    newUsers: customer.memberships.length ? 0 : 1,
  })
  customer.status = '3'
  customer.memberships = customer.memberships.filter((held) => held.holder !== holder || String(held.vipType) !== form.vipType)
  const division = businessDivisions.find(({ children }) => children.some(({ dictValue }) => dictValue === productLineType))
  customer.memberships.push({
    businessDivisionType: (division ?? businessDivisions[0]!).dictValue,
    productLineType,
    vipType,
    createTime: timeText(),
    startDate: today,
    endDate: end,
    isContractConfirm: 1,
    holder,
    sale: { amount, fee },
  })
  pushes.send(submittedBy, { title: '提单已通过审核', content: `${account.nickname}的会员已生效`, payload: { type: 'notice' } })
}
