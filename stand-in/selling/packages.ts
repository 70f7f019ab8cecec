import { businessDivisions } from '../customers/options'
import type { Entry } from '../shared/dictionaryRows'

/** Sold by the platform's own staff, whose superiors share in each sale. */
export const directLine = '8'

export const productLines: Entry[] = [
  ...businessDivisions.flatMap(({ children }) => children.map(({ dictValue, dictLabel }): Entry => [String(dictValue), dictLabel])),
  [directLine, '平台直营'],
]
/** Its packages are being revised. */
const lineWithoutPackages = '6'

/** A membership package. Its fee is fixed up to the highest guide price; above it, and where none is fixed, it is a share of the deal. */
export interface Package {
  id: number
  info: string
  productLineType: number
  /** 1 体验版, 2 标准版, 3 尊享版. */
  vipType: number
  years: number
  price: number
  minPracticalMoney: number | null
  maxGuidePrice: number | null
  platformFee: number | null
  platformRatio: number
  giveVipDays: string
}

const offers = [
  { vipType: 1, name: '体验版', years: 1, price: 980, isFeeFixed: false, giveVipDays: '0' },
  { vipType: 2, name: '标准版', years: 1, price: 2980, isFeeFixed: true, giveVipDays: '30' },
  { vipType: 2, name: '标准版', years: 3, price: 7980, isFeeFixed: true, giveVipDays: '90' },
  { vipType: 3, name: '尊享版', years: 1, price: 5800, isFeeFixed: true, giveVipDays: '60' },
  { vipType: 3, name: '尊享版', years: 3, price: 15_800, isFeeFixed: true, giveVipDays: '180' },
]
const feeShare = 0.35

export const packages: Package[] = productLines
  .filter(([line]) => line !== lineWithoutPackages)
  .flatMap(([line, lineName]) =>
    offers.map(({ name, years, price, isFeeFixed, ...offer }, index) => ({
      ...offer,
      id: Number(line) * 100 + index + 1,
      info: `${lineName}${name}${years}年 ${price}元`,
      productLineType: Number(line),
      years,
      price,
      minPracticalMoney: price * 0.8,
      maxGuidePrice: isFeeFixed ? price * 1.5 : null,
      platformFee: isFeeFixed ? Math.round(price * feeShare) : null,
      platformRatio: feeShare,
    })),
  )

export const packageWith = (id: unknown) => packages.find((one) => String(one.id) === String(id))

/** What comes free with a package, the more the better it is paid. */
export function giftsFor({ id, price, years }: Package, amount: number) {
  if (amount < price) return []
  const gifts = [{ id: id * 10 + 1, goodsName: '合同审核', quantity: years }]
  return amount < price * 1.2 ? gifts : [...gifts, { id: id * 10 + 2, goodsName: '律师函', quantity: 1 }]
}
