import { expect, test } from 'vitest'
import { WithdrawInfoEntity } from '../../records/wallet'
import { validateAmount, withdrawalFeeOf } from './withdrawalRules'

const info = WithdrawInfoEntity.create({ withdrawMinAmount: 10, withdrawMaxAmount: 5000 })

test.each([
  ['', '请输入提现金额'],
  ['abc', '提现金额有误'],
  ['1.2.3', '提现金额有误'],
  ['-5', '提现金额有误'],
  ['0.00', '提现金额有误'],
  ['.5', '输入提现金额有误'],
  ['5.', '输入提现金额有误'],
  ['1e3', '输入提现金额有误'],
  [' 50', '输入提现金额有误'],
  ['12.345', '提现金额最多两位小数'],
  ['9.99', '提现金额不能少于10元'],
  ['5000.01', '提现金额不能大于5000元'],
  ['10', null],
  ['12.30', null],
  ['5000.0', null],
])('the amount "%s" gives the message %s', (text, message) => expect(validateAmount(text, info)).toBe(message))

test.each([
  ['100', 0.06, '6.00'],
  ['5008', 0.06, '300.48'],
  ['99.99', 0.01, '0.99'],
  ['0.5', 0.006, '0.00'],
  ['100', null, '0.00'],
])('for %s yuan at a ratio of %s the fee is %s', (amount, serviceChargeRatio, fee) =>
  expect(withdrawalFeeOf(amount, WithdrawInfoEntity.create({ serviceChargeRatio }))).toBe(fee),
)
