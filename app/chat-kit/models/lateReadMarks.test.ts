import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { breakable } from '../../../test/breakable'
import { button } from '../../../test/button'
import { openChatPage } from '../../../test/chat'
import { pop } from '../../core/pages/navigator'
import { ChatCode, chat, setChatTransport, singleConversationID } from '../../platform/chat'

test('who answers without a line, and leaves, has read the chat once there is one', async () => {
  const userID = 'c5003'
  let line!: ReturnType<typeof breakable>
  const { world, self } = await openChatPage('/plainChat', ({ chat }) => {
    line = breakable(chat.connect)
    setChatTransport(line.transport)
    return { userID }
  })
  const conversation = () => world.chat.as(self).getConversation(singleConversationID(userID))
  const mark = vi.spyOn(chat, 'markC2CRead').mockResolvedValue({ code: ChatCode.timeout, desc: '', data: null })
  onTestFinished(() => mark.mockRestore())
  world.chat.postText({ from: userID, userID: self }, '在吗？')
  await expect.element(page.getByRole('log').getByText('在吗？')).toBeInViewport()
  line.cut()
  await userEvent.type(page.getByRole('textbox', { name: '消息' }), '在的')
  await button('发送').click()
  await expect.element(page.getByText('在的')).toBeInViewport()
  pop()
  await expect.poll(() => mark.mock.calls.length).toBeGreaterThan(0)
  mark.mockRestore()
  line.isDown = false
  chat.wake(false)
  await expect.poll(() => conversation().lastMessage?.textElem?.text).toBe('在的')
  await expect.poll(() => conversation().unreadCount).toBe(0)
})
