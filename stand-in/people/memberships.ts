import dayjs from 'dayjs'
import { openingFee } from '../selling/fees'
import { type Package, packageWith } from '../selling/packages'
import { timeText } from '../shared/times'

/** A package that a customer has bought. All that is told of sales and members follows from these. */
export interface Membership extends Pick<Package, 'productLineType' | 'vipType' | 'years'> {
  /** "3" is a company of the customer's. */
  holder: '1' | '3'
  /** The user who sold it. */
  sellerId: string
  /** What the customer paid, and what the platform has of it. */
  amount: number
  fee: number
  createTime: string
  /** Null until the customer begins to use it. */
  startDate: string | null
  endDate: string | null
  isContractConfirm: 0 | 1
}

interface Sale extends Pick<Membership, 'holder' | 'sellerId' | 'amount'> {
  /** What the package costs in fees, unless told otherwise. */
  fee?: number
  boughtAt?: dayjs.Dayjs
  freeDays?: number
  isWaiting?: boolean
  isContractConfirm?: 0 | 1
}

export function membershipFrom(bought: Package, sale: Sale): Membership {
  const { boughtAt = dayjs(), freeDays = 0, isWaiting = false, isContractConfirm = 1, holder, sellerId, amount } = sale
  const { productLineType, vipType, years } = bought
  const dayOf = (moment: dayjs.Dayjs) => (isWaiting ? null : moment.format('YYYY-MM-DD'))
  return {
    productLineType,
    vipType,
    years,
    holder,
    sellerId,
    amount,
    fee: sale.fee ?? openingFee(bought, amount),
    createTime: timeText(boughtAt),
    startDate: dayOf(boughtAt),
    endDate: dayOf(boughtAt.add(years, 'year').add(freeDays, 'day')),
    isContractConfirm,
  }
}

export const isInUse = ({ endDate }: Membership) => endDate !== null && !dayjs().isAfter(endDate, 'day')

/** What a customer is served by: the last package that is in use, else the last one that was. */
export const servedBy = ({ memberships }: { memberships: Membership[] }) =>
  memberships.findLast(isInUse) ?? memberships.findLast(({ startDate }) => startDate)

/** The line of packages (0 for legal advice), the package in it, and how long ago it was bought. */
type Purchase = [line: number, offer: number, months: number, more?: Partial<Sale>]

/** What customers have bought so far, the earliest first. */
const histories: Record<string, Purchase[]> = {
  /** Has just bought a better membership, and not begun with it. */
  a: [
    [0, 2, 5],
    [0, 4, 0, { isWaiting: true }],
  ],
  /** Was a member for a year, and went on as a better one. */
  b: [
    [0, 2, 16],
    [0, 4, 4],
  ],
  /** A trade mark. */
  c: [[5, 3, 10]],
  /** Tries it out. */
  d: [[0, 1, 2]],
  /** The contract is still to be confirmed. */
  e: [[0, 2, 0, { isContractConfirm: 0 }]],
  /** The same, and nothing has begun. */
  f: [[0, 2, 0, { isContractConfirm: 0, isWaiting: true }]],
  /** Was a member. */
  x: [[0, 2, 14]],
}

/** Which of these histories each customer has whom somebody looks after, in their order. */
const buyers = `--abcdxxeabcxxdeabxx${'-'.repeat(20)}fffff`

/** By a customer's place among those whom somebody looks after. */
export function firstMemberships(place: number, isCompany: boolean, sellerId: string): Membership[] {
  return (histories[buyers[place] ?? '-'] ?? []).map(([line, offer, months, more]) => {
    const bought = packageWith((line || (isCompany ? 2 : 1)) * 100 + offer)!
    const boughtAt = dayjs()
      .subtract(months, 'month')
      .subtract(1 + (place % 5), 'hour')
    return membershipFrom(bought, { holder: isCompany ? '3' : '1', sellerId, amount: bought.price, boughtAt, ...more })
  })
}
