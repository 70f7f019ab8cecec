import dayjs from 'dayjs'

/** A coupon that the shop offers. */
export interface CouponOffer {
  id: number
  name: string
  desc: string
  /** In yuan, like `min`. */
  discount: number
  min: number
  days: number
}

export const couponOffers: CouponOffer[] = [
  { id: 301, name: '新客立减券', desc: '满100元减20元，7天内有效', discount: 20, min: 100, days: 7 },
  { id: 302, name: '图书专享券', desc: '全场可用', discount: 10, min: 50, days: 15 },
  { id: 303, name: '企业采购券', desc: '大额采购专享', discount: 120.5, min: 1000, days: 30 },
  { id: 304, name: '无门槛体验券', desc: '每人限领一张', discount: 2, min: 2.01, days: 3 },
]

/** A user's coupon. */
export interface Coupon extends CouponOffer {
  offerId: number
  startTime: string
  endTime: string
  /** Number of the order for which the coupon was used. */
  usedFor: string | null
}

const dayFromNow = (days: number) => dayjs().add(days, 'day').format('YYYY-MM-DD')

export const couponOf = (offer: CouponOffer, id: number, startsIn = 0): Coupon => ({
  ...offer,
  id,
  offerId: offer.id,
  startTime: dayFromNow(startsIn),
  endTime: dayFromNow(startsIn + offer.days),
  usedFor: null,
})

/** Values of the app's filter by status. */
export const couponStatuses = { open: 0, used: 1, expired: 2 }

export function couponStatusOf({ usedFor, endTime }: Coupon) {
  if (usedFor) return couponStatuses.used
  return endTime < dayFromNow(0) ? couponStatuses.expired : couponStatuses.open
}

const springOffer: CouponOffer = { id: 290, name: '春季满减券', desc: '全场可用', discount: 30, min: 200, days: 30 }
const bookOffer: CouponOffer = { id: 291, name: '读书日优惠券', desc: '买书更划算', discount: 5, min: 39, days: 60 }

/** Returns a user's first coupons, most of them used or expired. They fill more than one page. */
export function createExampleCoupons(nextId: () => number): Coupon[] {
  const coupons = [couponOf(bookOffer, nextId(), -3), couponOf(springOffer, nextId(), -1)]
  for (let index = 2; index < 13; index++) {
    const coupon = couponOf(index % 2 ? springOffer : bookOffer, nextId(), -70 - index)
    coupons.push(index % 3 ? coupon : { ...coupon, usedFor: 'S2025' })
  }
  return coupons
}
