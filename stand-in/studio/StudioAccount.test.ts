/*
 * Checks in which order an account spends included uses and points, and that it refuses a payment
 * it can't cover.
 */
import { expect, test } from 'vitest'
import { StudioAccount } from './StudioAccount'

test('free services cost nothing, and paid services cost an included use, or points if none is left', () => {
  const account = new StudioAccount('')
  account.addUses({ 5: 1 })
  account.addPoints(5, '新用户赠送')
  const payForText = (price: number) => account.pay({ id: 1, type: 5, name: '文案', description: '', price })
  // The payments build on each other: price 0 changes nothing, the first 5 takes the only use, the
  // second 5 takes all points.
  const balances = [0, 5, 5].map((price) => payForText(price) && [account.uses[5], account.points])
  expect(balances).toEqual([
    [1, 5],
    [0, 5],
    [0, 0],
  ])
  expect(payForText(5)).toBeUndefined()
})
