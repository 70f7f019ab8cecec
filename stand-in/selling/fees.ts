import type { Package } from './packages'

const cents = (amount: number) => Math.round(amount * 100) / 100

/** Returns the company's fee for a new membership. */
export const openingFee = ({ platformFee, maxGuidePrice, platformRatio }: Package, amount: number) =>
  platformFee !== null && amount <= maxGuidePrice! ? platformFee : cents(amount * platformRatio)

/**
 * Returns the company's fee for an upgrade: the new fee, minus the unused part of the old one. If negative, no upgrade is
 * possible.
 */
export function upgradeFee({ platformRatio }: Package, amount: number, held: { billLadingMoney: number; residueVipDay: number }) {
  const left = cents((held.billLadingMoney * held.residueVipDay) / 365)
  const billLadingMoney = cents(amount * platformRatio - left)
  return {
    billLadingMoney,
    formula: `${amount} × ${platformRatio} - ${left} = ${billLadingMoney}`,
    formulaExplain: '升级提单费 = 实际成交金额 × 提单比例 - 当前套餐剩余提单费',
  }
}
