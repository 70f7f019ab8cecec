import { amountOf, multiply, truncate } from '../../core/helpers/money'
import { checkoutIsNumber } from '../../core/helpers/ToolsUtil'
import type { WithdrawInfoEntity } from '../../records/wallet'

const maxDecimals = 2

/** Returns a message if the amount can't be withdrawn, otherwise null. */
export function validateAmount(text: string, { withdrawMinAmount, withdrawMaxAmount }: WithdrawInfoEntity): string | null {
  if (!text) return '请输入提现金额'
  if (Number.isNaN(Number(text)) || Number(text) <= 0) return '提现金额有误'
  if (!checkoutIsNumber(text, { checkDouble: true })) return '输入提现金额有误'
  if ((text.split('.')[1] ?? '').length > maxDecimals) return '提现金额最多两位小数'
  const amount = amountOf(text)
  if (amount.lt(withdrawMinAmount ?? 0)) return `提现金额不能少于${withdrawMinAmount ?? 0}元`
  if (amount.gt(withdrawMaxAmount ?? 0)) return `提现金额不能大于${withdrawMaxAmount ?? 0}元`
  return null
}

export const withdrawalFeeOf = (amount: string, { serviceChargeRatio }: WithdrawInfoEntity) =>
  truncate(multiply(amount, serviceChargeRatio), maxDecimals).toFixed(maxDecimals)
