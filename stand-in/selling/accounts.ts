/*
 * Turns customers into the accounts that salespeople choose from, where a company customer has
 * two: a personal one and one for the company. Accounts are computed afresh on each call and hold
 * the memberships as they are at that moment, but their `customer` is the shared object, so
 * changes to it reach the rest of the program.
 */
import dayjs from 'dayjs'
import { type Customer, isInUse, type People } from '../people'
import { vipNameOf } from './packages'

/** A current membership of an account, as salespeople see it. */
interface HeldMembership {
  vipType: string
  vipTypeName: string
  vipValidDateStr: string
  residueVipDay: number
  practicalMoney: number
  billLadingMoney: number
  isAllowUpgrade: boolean
}

export interface CustomerAccount {
  id: number
  customer: Customer
  nickname: string
  /** "1" a person, "3" a company. */
  userType: '1' | '3'
  avatar: string
  vipRecordList: HeldMembership[]
}

const daysToUpgrade = 60
const highestType = 3
/**
 * Keeps the two ids of a customer apart: customer 42 has the accounts 42 and 100,042. Customer ids
 * must therefore stay at or below 100,000.
 */
const companyIds = 100_000

const membershipsOf = (userType: CustomerAccount['userType'], { memberships }: Customer) =>
  memberships
    .filter((membership) => membership.holder === userType && isInUse(membership))
    .map((membership): HeldMembership => {
      const { vipType, endDate, amount, fee } = membership
      // Counted from midnight, so the hour of the request does not matter: an end date of today
      // gives 0 and tomorrow gives 1.
      const residueVipDay = dayjs(endDate).diff(dayjs().startOf('day'), 'day')
      return {
        vipType: String(vipType),
        vipTypeName: vipNameOf(membership),
        vipValidDateStr: endDate!,
        residueVipDay,
        practicalMoney: amount,
        billLadingMoney: fee,
        isAllowUpgrade: residueVipDay >= daysToUpgrade && vipType < highestType,
      }
    })

/** Returns the customer's own account, and that of their company if there is one. */
export function customerAccountsOf(customer: Customer): CustomerAccount[] {
  const { id, name, company, avatar, userType } = customer
  const personalAccount: CustomerAccount = {
    id,
    customer,
    nickname: name,
    userType: '1',
    avatar,
    vipRecordList: membershipsOf('1', customer),
  }
  const companyFields = { id: id + companyIds, nickname: company, userType: '3', vipRecordList: membershipsOf('3', customer) } as const
  return userType === '企业' ? [personalAccount, { ...personalAccount, ...companyFields }] : [personalAccount]
}

export const accountsWith = ({ customers }: People, mobile: unknown) =>
  customers.filter((customer) => customer.mobile === mobile).flatMap(customerAccountsOf)

/**
 * Compares ids as text, so an id from a query string matches too.
 */
export const accountWithId = ({ customers }: People, id: unknown) =>
  customers.flatMap(customerAccountsOf).find((account) => String(account.id) === String(id))
