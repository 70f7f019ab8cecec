import dayjs from 'dayjs'
import { vipTypes } from '../customers/options'
import type { Customer, People } from '../people'
import { packages } from './packages'

/** What an account holds now, as a salesperson sees it. */
interface HeldMembership {
  vipType: string
  vipTypeName: string
  vipValidDateStr: string
  residueVipDay: number
  practicalMoney: number
  billLadingMoney: number
  isAllowUpgrade: boolean
}

export interface Account {
  id: number
  customer: Customer
  nickname: string
  /** "3" marks a company. */
  userType: '1' | '3'
  avatar: string
  vipRecordList: HeldMembership[]
}

const daysToUpgrade = 60
const highestType = 3
const companyIds = 100_000

function heldBy(userType: Account['userType'], { memberships }: Customer): HeldMembership[] {
  const today = dayjs().startOf('day')
  return memberships
    .filter(({ holder, endDate }) => holder === userType && endDate !== null && !today.isAfter(endDate))
    .map(({ vipType, endDate, startDate, productLineType, sale }) => {
      const bought = packages.find((one) => one.vipType === vipType && one.productLineType === productLineType) ?? packages[0]!
      const residueVipDay = dayjs(endDate).diff(today, 'day')
      const years = Math.max(1, dayjs(endDate).diff(startDate, 'year'))
      return {
        vipType: String(vipType),
        vipTypeName: vipTypes.find(([value]) => value === String(vipType))![1],
        vipValidDateStr: endDate!,
        residueVipDay,
        practicalMoney: sale?.amount ?? bought.price * years,
        billLadingMoney: sale?.fee ?? Math.round(bought.price * years * bought.platformRatio),
        isAllowUpgrade: residueVipDay >= daysToUpgrade && vipType < highestType,
      }
    })
}

/** A customer has an account, and one more for a company of theirs. */
function accountsOf(customer: Customer): Account[] {
  const { id, name, company, avatar, userType } = customer
  const own: Account = { id, customer, nickname: name, userType: '1', avatar, vipRecordList: heldBy('1', customer) }
  const ofCompany = { id: id + companyIds, nickname: company, userType: '3', vipRecordList: heldBy('3', customer) } as const
  return userType === '企业' ? [own, { ...own, ...ofCompany }] : [own]
}

export const accountsWith = ({ customers }: People, mobile: unknown) =>
  customers.filter((customer) => customer.mobile === mobile).flatMap(accountsOf)

export const accountWithId = ({ customers }: People, id: unknown) =>
  customers.flatMap(accountsOf).find((one) => String(one.id) === String(id))
