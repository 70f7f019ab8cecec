import dayjs from 'dayjs'
import { companyFeeRatio, packageTemplates, type VipName, vipNameOf } from '../selling/packages'
import { createRandom } from './createRandom'
import type { Seller } from './sellers'

/** The purchase or renewal of a membership. */
export interface MembershipOrder {
  seller: Seller
  /** Format: 2024-03-05. */
  day: string
  /** Last day of the membership, or null if it has not begun. */
  endDay: string | null
  years: number
  memberType: (typeof memberTypes)[number]
  package: VipName
  isRenewal: boolean
  saleAmount: number
  /** The part of `saleAmount` that the seller pays to the company. */
  billAmount: number
  /** Number of users who have registered with the seller since the previous order. */
  newUsers: number
}

export const memberTypes = ['个人会员', '企业会员'] as const

/** Generates orders by day, since the beginning of the year before last. They are the same at every start. */
export function createOrders(sellers: Seller[]): Map<string, MembershipOrder[]> {
  const today = dayjs().startOf('day')
  const firstDay = today.subtract(2, 'year').startOf('year')
  const activeSellers = sellers.filter(({ status }) => status === 1)
  return new Map(
    Array.from({ length: today.diff(firstDay, 'day') + 1 }, (_, index) => {
      const date = firstDay.add(index, 'day')
      const day = date.format('YYYY-MM-DD')
      const isWeekend = date.day() % 6 === 0
      const random = createRandom(date.year() * 400 + date.diff(date.startOf('year'), 'day'))
      return [day, activeSellers.flatMap((seller) => ordersOn(day, seller, isWeekend, index > 365, random))]
    }),
  )
}

function ordersOn(day: string, seller: Seller, isWeekend: boolean, canBeRenewed: boolean, random: () => number): MembershipOrder[] {
  const diligence = (1 + ((seller.agentId * 7) % 5)) / (isWeekend ? 16 : 8)
  return Array.from({ length: Math.floor(random() * 1.4 + diligence) }, () => {
    const offer = packageTemplates[Math.floor(random() ** 1.5 * packageTemplates.length)]!
    return {
      seller,
      day,
      endDay: `${Number(day.slice(0, 4)) + offer.years}${day.slice(4)}`,
      years: offer.years,
      memberType: memberTypes[random() < 0.62 ? 0 : 1]!,
      package: vipNameOf(offer),
      isRenewal: canBeRenewed && random() < 0.2,
      saleAmount: offer.price,
      billAmount: Math.round(offer.price * companyFeeRatio),
      newUsers: 1 + Math.floor(random() * 4),
    }
  })
}
