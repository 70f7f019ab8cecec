import type { Package } from './packages'

const roundToCents = (amount: number) => Math.round(amount * 100) / 100

/** Returns the company's fee for a new membership. */
export const openingFee = ({ platformFee, maxGuidePrice, platformRatio }: Package, amount: number) =>
  platformFee !== null && amount <= maxGuidePrice! ? platformFee : roundToCents(amount * platformRatio)

/**
 * Returns the company's fee for an upgrade: the new fee, minus the unused part of the old one. If negative, no upgrade is
 * possible.
 */
export function upgradeFee({ platformRatio }: Package, amount: number, membership: { billLadingMoney: number; residueVipDay: number }) {
  const remainingValue = roundToCents((membership.billLadingMoney * membership.residueVipDay) / 365)
  const billLadingMoney = roundToCents(amount * platformRatio - remainingValue)
  return {
    billLadingMoney,
    formula: `${amount} × ${platformRatio} - ${remainingValue} = ${billLadingMoney}`,
    formulaExplain: '升级提单费 = 实际成交金额 × 提单比例 - 当前套餐剩余提单费',
  }
}
