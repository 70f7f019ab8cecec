import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { toldTexts } from '../../../../test/app'
import { breakable } from '../../../../test/breakable'
import { openChatPage } from '../../../../test/chat'
import { longPress } from '../../../../test/longPress'
import { chat, setChatTransport } from '../../../platform/chat'
import { waitsText } from '../../models/sending'

test('what is forwarded without a line is not said to have gone', async () => {
  let line!: ReturnType<typeof breakable>
  const { world, self } = await openChatPage('/plainChat', ({ chat }, self) => {
    line = breakable(chat.connect)
    setChatTransport(line.transport)
    chat.postText({ from: 'c5001', userID: self }, '在吗')
    chat.postText({ from: self, userID: 'c5003' }, '第一份')
    return { userID: 'c5003' }
  })
  const { name } = world.people.customers.find(({ imUserId }) => imUserId === 'c5001')!
  await expect.element(page.getByText('第一份')).toBeVisible()
  line.cut()
  longPress(page.getByText('第一份').element())
  await page.getByRole('menuitem', { name: '转发' }).click()
  await page.getByRole('button', { name }).click()
  await expect.poll(toldTexts).toEqual([waitsText])
  line.isDown = false
  chat.wake(false)
  await expect.poll(() => world.chat.search(self, '第一份').some(({ conversationID }) => conversationID === 'c2c_c5001')).toBe(true)
})
