import dayjs from 'dayjs'
import { openingFee } from '../selling/fees'
import { type Package, packageWith } from '../selling/packages'
import { formatTime } from '../shared/times'

/** A package that a customer has bought. The figures on sales and members include every membership. */
export interface Membership extends Pick<Package, 'productLineType' | 'vipType' | 'years'> {
  /** "1" the customer, "3" the customer's company. */
  holder: '1' | '3'
  /** User id of the seller. */
  sellerId: string
  /** Price paid by the customer, in yuan. `fee` is the company's part of it. */
  amount: number
  fee: number
  createTime: string
  /** null until the membership begins. */
  startDate: string | null
  endDate: string | null
  isContractConfirm: 0 | 1
}

interface Sale extends Pick<Membership, 'holder' | 'sellerId' | 'amount'> {
  /** Default: the package's `openingFee`. */
  fee?: number
  boughtAt?: dayjs.Dayjs
  freeDays?: number
  isWaiting?: boolean
  isContractConfirm?: 0 | 1
}

export function membershipFrom(boughtPackage: Package, sale: Sale): Membership {
  const { boughtAt = dayjs(), freeDays = 0, isWaiting = false, isContractConfirm = 1, holder, sellerId, amount } = sale
  const { productLineType, vipType, years } = boughtPackage
  const dayOf = (moment: dayjs.Dayjs) => (isWaiting ? null : moment.format('YYYY-MM-DD'))
  return {
    productLineType,
    vipType,
    years,
    holder,
    sellerId,
    amount,
    fee: sale.fee ?? openingFee(boughtPackage, amount),
    createTime: formatTime(boughtAt),
    startDate: dayOf(boughtAt),
    endDate: dayOf(boughtAt.add(years, 'year').add(freeDays, 'day')),
    isContractConfirm,
  }
}

export const isInUse = ({ endDate }: Membership) => endDate !== null && !dayjs().isAfter(endDate, 'day')

/** Returns the last membership that is in use, or else the last one that has begun. */
export const currentMembership = ({ memberships }: { memberships: Membership[] }) =>
  memberships.findLast(isInUse) ?? memberships.findLast(({ startDate }) => startDate)

/** The product line (0 for legal advice), the number of its package, and how many months ago it was bought. */
type Purchase = [line: number, offer: number, months: number, more?: Partial<Sale>]

/** Example histories of purchases, the earliest first. */
const histories: Record<string, Purchase[]> = {
  /** Has just bought an upgrade, which has not begun yet. */
  a: [
    [0, 2, 5],
    [0, 4, 0, { isWaiting: true }],
  ],
  /** Was a member for a year, and later bought a better package. */
  b: [
    [0, 2, 16],
    [0, 4, 4],
  ],
  /** Trade mark registration. */
  c: [[5, 3, 10]],
  /** Trial membership. */
  d: [[0, 1, 2]],
  /** The contract is still to be confirmed. */
  e: [[0, 2, 0, { isContractConfirm: 0 }]],
  /** The contract is still to be confirmed, and the membership has not begun. */
  f: [[0, 2, 0, { isContractConfirm: 0, isWaiting: true }]],
  /** Former member. */
  x: [[0, 2, 14]],
}

/** For each customer with a salesperson, the key in `histories`, or "-" for no purchases. */
const buyers = `--abcdxxeabcxxdeabxx${'-'.repeat(20)}fffff`

/** `customerIndex` counts only customers with a salesperson. */
export function createExampleMemberships(customerIndex: number, isCompany: boolean, sellerId: string): Membership[] {
  return (histories[buyers[customerIndex] ?? '-'] ?? []).map(([line, offer, months, extraFields]) => {
    const boughtPackage = packageWith((line || (isCompany ? 2 : 1)) * 100 + offer)!
    const boughtAt = dayjs()
      .subtract(months, 'month')
      .subtract(1 + (customerIndex % 5), 'hour')
    return membershipFrom(boughtPackage, { holder: isCompany ? '3' : '1', sellerId, amount: boughtPackage.price, boughtAt, ...extraFields })
  })
}
