import { multiply, truncate } from '../../../core/helpers/money'
import { decimalText } from '../../../records/mapping'
import type { VipGoodsResVoList } from '../../../records/membershipGoods'

/** Whether a typed text is a number, with or without a fraction. */
export const isAmount = (text: string) => /^\d+(\.\d+)?$/.test(text)

interface Fee {
  text: string
  /** `under`: the amount is below the package's lowest price. `above`: it is so large that a share of it replaces the fixed fee. */
  tip?: 'under' | 'above'
}

export const unknownFeeText = '待计算'

/** Returns a share of an amount with two decimals, truncated instead of rounded. */
export const shareOf = (amount: string, ratio: number) => truncate(multiply(amount, ratio)).toFixed(2)

/** Returns the company's fee for the sale of a new membership. */
export function openingFeeOf(goods: VipGoodsResVoList, amount: string): Fee {
  const { minPracticalMoney, maxGuidePrice, platformFee, platformRatio } = goods
  if (!isAmount(amount)) return { text: unknownFeeText }
  if (minPracticalMoney !== null && Number(amount) < minPracticalMoney) return { text: unknownFeeText, tip: 'under' }
  const share = shareOf(amount, platformRatio ?? 0)
  if (platformFee === null) return { text: minPracticalMoney === null ? unknownFeeText : share }
  const isAboveGuidePrice = maxGuidePrice !== null && Number(amount) > maxGuidePrice
  return isAboveGuidePrice ? { text: share, tip: 'above' } : { text: decimalText(platformFee) }
}
