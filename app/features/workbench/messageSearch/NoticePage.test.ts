import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { leavePagesEmpty, openApp } from '../../../../test/app'
import { navigator } from '../../../core/navigator'
import { chat, ElemType, type Message, messageWith, newSingleConversation } from '../../../platform/chat'
import { messageAbstract } from './messageAbstract'

const from = { sender: 'c5001', nickName: '王伟' }
const custom = (data: object) => ({ ...from, cloudCustomData: JSON.stringify(data) })

test.each<[Partial<Message>, string]>([
  [{ elemType: ElemType.text, textElem: { text: '合同寄出了吗' } }, '合同寄出了吗'],
  [{ elemType: ElemType.image }, '[图片]'],
  [{ elemType: ElemType.groupTips }, '未知消息'],
  [{ ...from, status: 6 }, '王伟撤回了一条消息'],
  [{ ...from, status: 6, isSelf: true }, '您撤回了一条消息'],
  [custom({ isRevoke: true, revokeByAdmin: true }), '管理员撤回了一条消息'],
])('the message %j reads %s', (fields, text) => expect(messageAbstract(messageWith(fields))).toBe(text))

test('finds messages while the user types, and opens the chat at the tapped one', async () => {
  const conversation = newSingleConversation('c5001')
  const { chat: service } = await openApp('/notice', { user: '陈雨晴', args: conversation })
  await chat.login('u1001', service.signatureFor('u1001'))
  service.postText({ from: 'c5001', userID: 'u1001' }, '起诉状今天能写好吗')
  await page.getByPlaceholder('搜索').fill('起诉状')
  const found = page.getByText('起诉状今天能写好吗')
  await expect.element(found).toBeVisible()

  leavePagesEmpty('/chat')
  await found.click()
  expect(navigator.routes.at(-1)).toMatchObject({
    name: '/chat',
    args: { selectedConversation: conversation, focusMessage: { textElem: { text: '起诉状今天能写好吗' } } },
  })
})
