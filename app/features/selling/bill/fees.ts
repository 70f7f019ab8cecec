import { cut, times } from '../../../core/helpers/money'
import { decimalText } from '../../../records/mapping'
import type { VipGoodsResVoList } from '../../../records/membershipGoods'

/** A number as it is typed, with or without a fraction. */
export const isAmount = (text: string) => /^\d+(\.\d+)?$/.test(text)

interface Fee {
  text: string
  /** The amount is too small for a bill, or so large that its share counts in place of the fixed fee. */
  tip?: 'under' | 'above'
}

export const unknownFee = '待计算'

/** A part of an amount, with two digits after the point, cut and not rounded. */
export const shareOf = (amount: string, ratio: number) => cut(times(amount, ratio)).toFixed(2)

/** What the platform charges on the sale of a new membership. */
export function feeOf(goods: VipGoodsResVoList, amount: string): Fee {
  const { minPracticalMoney, maxGuidePrice, platformFee, platformRatio } = goods
  if (!isAmount(amount)) return { text: unknownFee }
  if (minPracticalMoney !== null && Number(amount) < minPracticalMoney) return { text: unknownFee, tip: 'under' }
  const share = shareOf(amount, platformRatio ?? 0)
  if (platformFee === null) return { text: minPracticalMoney === null ? unknownFee : share }
  const isAbove = maxGuidePrice !== null && Number(amount) > maxGuidePrice
  return isAbove ? { text: share, tip: 'above' } : { text: decimalText(platformFee) }
}
