import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { button } from '../../../test/button'
import { chooseOutcome } from './chooseOutcome'

const outcomes = { paid: '支付成功', failed: '支付失败', cancelled: '取消支付' }
const sheet = page.getByRole('dialog', { name: '模拟微信支付' })

test.each([
  ['a tap', () => button('支付失败').click(), 'failed'],
  ['the keyboard', () => userEvent.keyboard('{Tab}{Enter}'), 'failed'],
  ['Escape', () => userEvent.keyboard('{Escape}'), 'cancelled'],
  [
    'a tap beside the sheet',
    () => document.elementFromPoint(20, 20) && userEvent.click(document.documentElement, { position: { x: 20, y: 20 } }),
    'cancelled',
  ],
  ['the back key', () => window.dispatchEvent(new PopStateEvent('popstate')), 'cancelled'],
])('%s closes the sheet', async (_, act, expected) => {
  const chosen = chooseOutcome('模拟微信支付', outcomes)
  await expect.element(sheet).toBeVisible()
  await act()
  expect(await chosen).toBe(expected)
  expect(sheet.query()).toBeNull()
})
