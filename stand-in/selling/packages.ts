import type { DictionaryEntry } from '../shared/dictionaryRows'

/** Each business division with its product lines. */
export const businessDivisions = [
  { dictValue: 1, dictLabel: '法律顾问', children: linesOf([1, '个人法律顾问'], [2, '企业法律顾问']) },
  { dictValue: 2, dictLabel: '诉讼服务', children: linesOf([3, '诉讼代理'], [4, '欠款催收']) },
  { dictValue: 3, dictLabel: '知识产权', children: linesOf([5, '商标注册'], [6, '专利申请']) },
]

function linesOf(...lines: [dictValue: number, dictLabel: string][]) {
  return lines.map(([dictValue, dictLabel]) => ({ dictValue, dictLabel }))
}

/** Product line of the company's own staff, whose superiors share in each sale. */
export const directLine = '8'

export const productLines: DictionaryEntry[] = [
  ...businessDivisions.flatMap(({ children }) =>
    children.map(({ dictValue, dictLabel }): DictionaryEntry => [String(dictValue), dictLabel]),
  ),
  [directLine, '平台直营'],
]
/** Patents have no packages for now, because they are being revised. */
const lineWithoutPackages = '6'

/** Direct sales belong to the division for legal advice. */
export const divisionOf = ({ productLineType }: { productLineType: number }) =>
  (businessDivisions.find(({ children }) => children.some(({ dictValue }) => dictValue === productLineType)) ?? businessDivisions[0]!)
    .dictValue

export const vipTypes = [
  ['1', '体验版'],
  ['2', '标准版'],
  ['3', '尊享版'],
] as const
export type VipName = (typeof vipTypes)[number][1]
export const vipNameOf = ({ vipType }: { vipType: number }): VipName => vipTypes[vipType - 1]![1]

/**
 * A membership package. The company's fee for a new membership is `platformFee`. If `platformFee` is null, or the price is above
 * `maxGuidePrice`, the fee is the share `platformRatio` of the price.
 */
export interface Package {
  id: number
  info: string
  productLineType: number
  vipType: number
  years: number
  price: number
  minPracticalMoney: number | null
  maxGuidePrice: number | null
  platformFee: number | null
  platformRatio: number
  giveVipDays: string
}

/** The packages of each product line, except `lineWithoutPackages`. */
export const packageTemplates = [
  { vipType: 1, years: 1, price: 980, isFeeFixed: false, giveVipDays: '0' },
  { vipType: 2, years: 1, price: 2980, isFeeFixed: true, giveVipDays: '30' },
  { vipType: 2, years: 3, price: 7980, isFeeFixed: true, giveVipDays: '90' },
  { vipType: 3, years: 1, price: 5800, isFeeFixed: true, giveVipDays: '60' },
  { vipType: 3, years: 3, price: 15_800, isFeeFixed: true, giveVipDays: '180' },
]
export const companyFeeRatio = 0.35

export const packages: Package[] = productLines
  .filter(([line]) => line !== lineWithoutPackages)
  .flatMap(([line, lineName]) =>
    packageTemplates.map(({ isFeeFixed, ...offer }, index) => ({
      ...offer,
      id: Number(line) * 100 + index + 1,
      info: `${lineName}${vipNameOf(offer)}${offer.years}年 ${offer.price}元`,
      productLineType: Number(line),
      minPracticalMoney: offer.price * 0.8,
      maxGuidePrice: isFeeFixed ? offer.price * 1.5 : null,
      platformFee: isFeeFixed ? Math.round(offer.price * companyFeeRatio) : null,
      platformRatio: companyFeeRatio,
    })),
  )

export const packageWith = (id: unknown) => packages.find((candidate) => String(candidate.id) === String(id))

/** Returns the free gifts for a package. Customers who pay a higher amount get more gifts. */
export function giftsFor({ id, price, years }: Package, amount: number) {
  if (amount < price) return []
  const gifts = [{ id: id * 10 + 1, goodsName: '合同审核', quantity: years }]
  return amount < price * 1.2 ? gifts : [...gifts, { id: id * 10 + 2, goodsName: '律师函', quantity: 1 }]
}
