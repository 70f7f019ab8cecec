import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { stubPages } from '../../../../test/app'
import { openChatPage, singleChat } from '../../../../test/chat'
import { navigator } from '../../../core/pages/navigator'

test.each(['/messageDetail', '/notice'] as const)('%s searches a conversation, and opens the chat at a message', async (route) => {
  const conversation = singleChat('c5001')
  const text = '起诉状今天能写好吗'
  await openChatPage(route, ({ chat }, self) => {
    chat.postText({ from: 'c5001', userID: self }, text)
    return conversation
  })
  await page.getByRole('searchbox').fill('起诉状')
  stubPages('/chat')
  await page.getByRole('button', { name: text }).click()
  expect(navigator.routes.at(-1)).toMatchObject({
    name: '/chat',
    args: { selectedConversation: conversation, focusMessage: { textElem: { text } } },
  })
})
