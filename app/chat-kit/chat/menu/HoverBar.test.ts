import { afterAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'

// The size of the screen is read only once, when the code is loaded.
await page.viewport(1280, 800)
afterAll(() => page.viewport(375, 812))
const { openChatPage } = await import('../../../../test/chat')

test('on wide screens, the failure mark of a refused message does not cover its menu button', async () => {
  await openChatPage('/plainChat', () => ({ userID: 'c5003' }))
  await page.getByRole('textbox', { name: '消息' }).fill('刷单返利')
  await userEvent.keyboard('{Enter}')
  const message = page.getByRole('log').getByText('刷单返利')
  await message.hover()
  const moreButton = page.getByRole('toolbar', { name: '消息操作' }).getByRole('button', { name: '更多' })
  await moreButton.click({ position: { x: 10, y: moreButton.element().clientHeight - 4 } })
  await page.getByRole('menuitem', { name: '删除' }).click()
  await expect.element(message).not.toBeInTheDocument()
})
