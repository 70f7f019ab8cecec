import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../test/render'
import { AppRoot } from '../../core/pages/AppRoot'
import { showColumnMenu } from './showColumnMenu'

test('a menu that opens in a corner is fully visible, and closes when an item is chosen', async () => {
  render(<AppRoot />)
  const pin = vi.fn()
  showColumnMenu([{ label: '置顶聊天', onClick: pin }], { x: 370, y: 800 })
  const item = page.getByRole('menuitem', { name: '置顶聊天' })
  await expect.element(item).toBeVisible()
  const { right, bottom } = item.element().getBoundingClientRect()
  expect(right).toBeLessThan(375)
  expect(bottom).toBeLessThan(812)
  await item.click()
  expect(pin).toHaveBeenCalledOnce()
  await expect.element(item).not.toBeInTheDocument()
})
