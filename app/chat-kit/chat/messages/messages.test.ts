import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { sendOptions } from '../../../../stand-in/chat/testClients'
import type { World } from '../../../../stand-in/World'
import { shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { longPress } from '../../../../test/longPress'
import { ChatCode, type Content, chat, ElemType, GroupTip, type Member, Role } from '../../../platform/chat'
import { util } from '../../../platform/util'

const customer = 'c5003'
const textOf = (text: string): Content => ({ elemType: ElemType.text, textElem: { text } })

/** Returns functions that send messages from the customer to the logged-in user. */
const customerOf = ({ chat }: World, self: string) => ({
  send: (content: Content, options: { merged?: string[]; cloudCustomData?: string } = {}) =>
    chat.as(customer).deliver({ ...sendOptions(util.uuidV4(), { receiver: self }), content, ...options }),
  reply(msgID: string, summary: string, text: string) {
    const messageAbstract = JSON.stringify({ summary, elemType: ElemType.text, msgID, timestamp: 1, seq: '1' })
    const messageReply = { messageID: msgID, messageAbstract, messageSender: '假冒的人', messageType: ElemType.text, version: 1 }
    return this.send(textOf(text), { cloudCustomData: JSON.stringify({ messageReply }) })
  },
})

test('a reply shows the current state of the quoted message once the phone is online, and a tap jumps to it', async () => {
  // The phone has no copy of the quoted message.
  vi.spyOn(chat, 'findMessages').mockResolvedValueOnce({ code: ChatCode.success, desc: '', data: [] })
  let quotedID = ''
  const { world, self } = await openChatPage('/plainChat', (standIn, ownID) => {
    const { send, ...sender } = customerOf(standIn, ownID)
    quotedID = send(textOf('合同在附件里')).msgID
    standIn.chat.fill({ from: ownID, userID: customer }, 60)
    Object.assign(sender, { send }).reply(quotedID, '合同在附件里', '看到了吗？')
    return { userID: customer }
  })
  const quote = button('合同在附件里')
  await expect.element(page.getByText('转述“假冒的人”:')).toBeVisible()
  chat.events.session.fire('connected')
  await expect.element(quote).toBeInViewport()
  await expect.element(page.getByText('假冒的人')).not.toBeInTheDocument()
  await quote.click()
  await expect.element(quote).not.toBeInTheDocument()
  await expect.element(page.getByText('合同在附件里', { exact: true })).toBeInViewport()

  world.chat.as(customer).revokeMessage(quotedID)
  customerOf(world, self).reply(quotedID, '合同在附件里', '我撤回了')
  await button('1条新消息').click()
  await expect.element(button('[消息被撤回]').first()).toBeVisible()
})

test('a reply is shown even if the quoted message is missing or the data about it are invalid', async () => {
  await openChatPage('/plainChat', (world, self) => {
    const sender = customerOf(world, self)
    sender.reply('gone', '早上说的那件事', '还记得吗？')
    sender.send(textOf('坏的'), { cloudCustomData: '{"messageReply":{"messageID":"x","messageAbstract":"{坏"}}' })
    sender.send(textOf('更坏的'), { cloudCustomData: '{"messageReply":[' })
    return { userID: customer }
  })
  await expect.element(page.getByText('更坏的')).toBeVisible()
  await expect.element(page.getByText('转述“假冒的人”:')).toBeVisible()
  await button('早上说的那件事').click()
  await expect.poll(shownToasts).toContain('无法定位到原消息')
  await expect.element(button('{坏')).toBeVisible()
})

test('a merged message that could not be loaded opens on a retry, and can contain another merged message', async () => {
  const merger = (title: string, abstractList: string[]): Content => ({ elemType: ElemType.merged, mergerElem: { title, abstractList } })
  await openChatPage('/plainChat', (world, self) => {
    const { send } = customerOf(world, self)
    const firstID = send(textOf('里面的话')).msgID
    const innerID = send(merger('内层', ['一', '二', '三', '四', '五']), { merged: [firstID] }).msgID
    send(merger('外层', ['[聊天记录]']), { merged: [innerID] })
    return { userID: customer }
  })
  vi.spyOn(chat, 'downloadMergerMessage').mockResolvedValueOnce({ code: 6200, desc: '网络不可用', data: null })
  await button(/外层/).click()
  await page.getByText('获取失败，点击重试').click()
  const inner = button(/内层/)
  await expect.element(inner).toHaveTextContent('内层一二三四聊天记录')
  await inner.click()
  await expect.element(page.getByText('里面的话').last()).toBeVisible()
})

test('a message that is revoked while the user writes a reply is not quoted', async () => {
  let quotedID = ''
  const { world, self } = await openChatPage('/plainChat', (standIn, ownID) => {
    quotedID = customerOf(standIn, ownID).send(textOf('报价八万')).msgID
    return { userID: customer }
  })
  await expect.element(page.getByText('报价八万')).toBeVisible()
  longPress(page.getByText('报价八万').element())
  await page.getByRole('menuitem', { name: '回复' }).click()
  await expect.element(page.getByText('报价八万')).toHaveLength(2)
  world.chat.as(customer).revokeMessage(quotedID)
  await expect.element(page.getByText('报价八万')).not.toBeInTheDocument()

  await page.getByRole('textbox').fill('好的')
  await button('发送').click()
  const query = { userID: self, count: 1, direction: 'older', source: 'cloud' } as const
  const getReceivedMessage = () => world.chat.as(customer).getHistoryMessageList(query).messageList[0]!
  await expect.poll(() => getReceivedMessage().textElem?.text).toBe('好的')
  expect(getReceivedMessage().cloudCustomData).not.toContain('报价')
})

test('the quote above the input names a quoted file', async () => {
  await openChatPage('/plainChat', ({ chat }, self) => {
    const fileElem = { path: '', fileName: '合同.pdf', fileSize: 1, UUID: 'x', url: '', localUrl: '' }
    chat.post({ from: customer, userID: self }, { elemType: ElemType.file, fileElem })
    return { userID: customer }
  })
  const file = page.getByText('合同.pdf')
  await expect.element(file).toBeVisible()
  longPress(file.element())
  await page.getByRole('menuitem', { name: '回复' }).click()
  await expect.element(page.getByText('[文件] 合同.pdf')).toBeVisible()
})

test('a message that cannot be drawn does not affect the others', async () => {
  await openChatPage('/plainChat', (world, self) => {
    const mergerElem = { title: '坏的', abstractList: null as unknown as string[] }
    world.chat.post({ from: customer, userID: self }, { elemType: ElemType.merged, mergerElem })
    customerOf(world, self).send(textOf('好的'))
    return { userID: customer }
  })
  await expect.element(page.getByText('[未知消息]')).toBeVisible()
  await expect.element(page.getByText('好的')).toBeVisible()
})

test('group tips that belong to another group are ignored', async () => {
  const { world, self } = await openChatPage('/plainChat', ({ chat }, ownID) => {
    chat.createGroup({ groupID: 'g7', groupName: '咨询群', faceUrl: '', memberIDs: [customer, ownID] })
    return { groupID: 'g7' }
  })
  await expect.element(page.getByRole('textbox')).toBeVisible()
  const mute = (groupID: string) => {
    const mutedMember = { userID: self, nickName: `${groupID}的林建国`, role: Role.member, muteUntil: Date.now() / 1000 + 600 } as Member
    const tip = { groupID, type: GroupTip.memberChanged, memberList: [mutedMember], memberChanges: [{ userID: self, muteTime: 600 }] }
    const groupTipsElem = { ...tip, opMember: mutedMember, groupChanges: [], memberCount: 2 }
    world.chat.post({ from: customer, groupID: 'g7' }, { elemType: ElemType.groupTips, groupTipsElem })
  }
  mute('g8')
  world.chat.postText({ from: customer, groupID: 'g7' }, '看到了吗')
  await expect.element(page.getByRole('log').getByText('看到了吗')).toBeVisible()
  expect(page.getByText('g8的林建国').query()).toBeNull()
  await expect.element(page.getByRole('textbox')).toBeVisible()
  mute('g7')
  await expect.element(page.getByText('g7的林建国 被禁言')).toBeVisible()
  await expect.element(page.getByText('您被禁言', { exact: true })).toBeVisible()
})
