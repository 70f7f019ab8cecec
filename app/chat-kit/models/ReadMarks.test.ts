import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { TestConnection } from '../../../stand-in/chat/testClients'
import { button } from '../../../test/button'
import { openChatPage } from '../../../test/chat'
import { navigator } from '../../core/pages/navigator'
import { chat, setChatTransport, singleConversationID } from '../../platform/chat'

test('messages seen offline are marked as read after reconnecting, but not those that have arrived since', async () => {
  const userID = 'c5003'
  let connection!: TestConnection
  const { world, self } = await openChatPage('/plainChat', ({ chat }) => {
    connection = new TestConnection(chat)
    setChatTransport(connection.transport)
    return { userID }
  })
  const conversation = () => world.chat.as(self).getConversation(singleConversationID(userID))
  const write = (text: string) => world.chat.postText({ from: userID, userID: self }, text)
  await expect.poll(() => conversation().unreadCount).toBe(0)
  const coveringPage = navigator.show(null)
  write('在吗？')
  await expect.element(page.getByRole('log').getByText('在吗？')).toBeInTheDocument()
  connection.cut()
  coveringPage.close()
  await userEvent.type(page.getByRole('textbox', { name: '消息' }), '在的')
  await button('发送').click()
  await expect.element(page.getByText('在的')).toBeInViewport()
  navigator.close(navigator.topPage!)
  write('能来一趟吗？')
  expect(conversation().unreadCount).toBe(2)

  connection.restore()
  chat.wake(false)
  await expect.poll(() => conversation().lastMessage?.textElem?.text).toBe('在的')
  await expect.poll(() => conversation().unreadCount).toBe(1)
})
