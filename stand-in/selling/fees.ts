import type { Package } from './packages'

const cents = (amount: number) => Math.round(amount * 100) / 100

/** What a new membership costs in fees. */
export const openingFee = ({ platformFee, maxGuidePrice, platformRatio }: Package, amount: number) =>
  platformFee !== null && amount <= maxGuidePrice! ? platformFee : cents(amount * platformRatio)

/** What an upgrade costs in fees: those of the new package, less what is left of the old one's. Below 0 it is not possible. */
export function upgradeFee({ platformRatio }: Package, amount: number, held: { billLadingMoney: number; residueVipDay: number }) {
  const left = cents((held.billLadingMoney * held.residueVipDay) / 365)
  const billLadingMoney = cents(amount * platformRatio - left)
  return {
    billLadingMoney,
    formula: `${amount} × ${platformRatio} - ${left} = ${billLadingMoney}`,
    formulaExplain: '升级提单费 = 实际成交金额 × 提单比例 - 当前套餐剩余提单费',
  }
}
