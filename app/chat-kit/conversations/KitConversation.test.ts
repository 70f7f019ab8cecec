import { autorun } from 'mobx'
import { expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { sendOptions, TestConnection } from '../../../stand-in/chat/testClients'
import { shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { openChatPage } from '../../../test/chat'
import { StorageManager } from '../../core/account/StorageManager'
import { ChatCode, type ChatResponse, chat, ElemType, failure, RecvOpt, setChatTransport } from '../../platform/chat'
import { conversations } from '../models/KitConversationViewModel'

const getRow = (name: string) => button(new RegExp(name))
const getShownNames = () => conversations.conversationList.map(({ showName }) => showName)

/** Opens the list of a user to whom 甲0, 甲1 and so on have written, one after the other. */
async function openList(count: number) {
  const { world, self } = await openChatPage('/plainConversations', ({ chat }, ownID) => {
    for (let index = 0; index < count; index++) {
      chat.addUser({ userID: `m${index}`, nickName: `甲${index}`, faceUrl: '', customInfo: {} })
      chat.postText({ from: `m${index}`, userID: ownID }, '你好')
    }
  })
  await expect.element(getRow(`甲${count - 1}`)).toBeVisible()
  return { service: world.chat, self }
}

test('a row shows the unread count, a draft, a revoked message and a mention', async () => {
  const { service, self } = await openList(4)
  for (let index = 0; index < 120; index++) service.postText({ from: 'm0', userID: self }, '在吗')
  await expect.element(getRow('甲0')).toHaveTextContent(/^99\+.*在吗$/)

  await chat.setConversationDraft('c2c_m1', '写到一半')
  service.postText({ from: 'm1', userID: self }, '后来的')
  await expect.element(getRow('甲1')).toHaveTextContent(/\[草稿\] 写到一半$/)

  const { msgID } = service.postText({ from: 'm2', userID: self }, '说错了')
  service.as('m2').revokeMessage(msgID)
  await expect.element(getRow('甲2')).toHaveTextContent(/甲2撤回了一条消息$/)

  service.createGroup({ groupID: 'g9', groupName: '安静的群', faceUrl: '', memberIDs: ['m3', self] })
  service.as(self).setGroupReceiveOpt('g9', RecvOpt.silent)
  const content = { elemType: ElemType.text, textElem: { text: '请看' } }
  service.as('m3').deliver({ ...sendOptions('asking', { groupID: 'g9' }), content, mentions: [self] })
  await expect.element(getRow('安静的群')).toHaveTextContent(/\[有人@我\] 请看$/)
  await expect.element(getRow('安静的群').getByRole('img', { name: '有新消息' })).toBeVisible()
})

test('the keyboard focus stays on a row that is pinned, and moves to the next row when one is deleted', async () => {
  await openList(3)
  const unpinButton = button('取消置顶')
  ;(getRow('甲1').element() as HTMLElement).focus()
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(unpinButton).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(unpinButton).not.toBeInTheDocument()
  await expect.element(page.elementLocator(document.activeElement!)).toBeInViewport({ ratio: 0.99 })
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(getRow('甲1')).not.toBeInTheDocument()
  await expect.element(getRow('甲0')).toHaveFocus()
})

test('pinned conversations stay on top, deleted ones lose their draft, and a failed request changes nothing', async () => {
  const { service, self } = await openList(3)
  await conversations.pinConversation('c2c_m0', true)
  service.postText({ from: 'm1', userID: self }, '后来的')
  await expect.poll(() => getShownNames().slice(0, 3)).toEqual(['甲0', '甲1', '甲2'])

  const offlineResponse = failure<never>(ChatCode.timeout, '请求超时')
  vi.spyOn(chat, 'pinConversation').mockResolvedValueOnce(offlineResponse)
  vi.spyOn(chat, 'deleteConversation').mockResolvedValueOnce(offlineResponse)
  expect(await conversations.pinConversation('c2c_m0', false)).toBe(false)
  expect(await conversations.deleteConversation('c2c_m1')).toBe(false)
  await expect.element(page.getByText('请求超时')).toBeVisible()
  expect(getShownNames().slice(0, 3)).toEqual(['甲0', '甲1', '甲2'])

  await chat.setConversationDraft('c2c_m1', '写到一半')
  expect(await conversations.deleteConversation('c2c_m1')).toBe(true)
  await expect.element(getRow('甲1')).not.toBeInTheDocument()
  service.postText({ from: 'm1', userID: self }, '还在吗')
  await expect.element(getRow('甲1')).toHaveTextContent(/还在吗$/)
})

test('a request that is pending when the user logs out shows no error', async () => {
  let connection!: TestConnection
  await openChatPage('/plainConversations', ({ chat }) => {
    connection = new TestConnection(chat)
    setChatTransport(connection.transport)
  })
  await expect.poll(() => conversations.isLoaded).toBe(true)
  connection.breakSilently()
  const pinning = conversations.pinConversation('c2c_c5003', true)
  StorageManager.clearUserDetails()
  await chat.logout()
  expect(await pinning).toBe(false)
  expect(shownToasts()).toEqual([])
})

test('pinning a conversation after the chat service has refused the login shows an error', async () => {
  const { self } = await openList(1)
  await chat.logout()
  await chat.login(self, 'wrong')
  await expect.element(getRow('甲0')).toBeVisible() // the conversation is stored on the phone
  expect(await conversations.pinConversation('c2c_m0', true)).toBe(false)
  expect(shownToasts()).toEqual(['尚未登录聊天服务'])
})

test('a first login on a phone shows no failure while the list is loading', async () => {
  const { service, self } = await openList(1)
  await chat.forgetAccounts()
  const failures: boolean[] = []
  onTestFinished(autorun(() => failures.push(conversations.hasFailed)))
  await chat.login(self, service.signatureFor(self))
  await expect.element(getRow('甲0')).toBeVisible()
  expect(failures).toEqual([false])
})

test('a message that arrives while unread messages are being counted is not lost', async () => {
  const { service, self } = await openList(2)
  const { promise: pendingCount, resolve: finishCounting } = Promise.withResolvers<ChatResponse<number>>()
  vi.spyOn(chat, 'getTotalUnreadCount').mockReturnValueOnce(pendingCount)
  const refreshing = conversations.refresh()
  await chat.getConversationList('0', 1) // waits for the list that `refresh` has requested, which arrives first
  service.postText({ from: 'm0', userID: self }, '后来的')
  await expect.element(getRow('甲0')).toHaveTextContent(/后来的$/)
  finishCounting({ code: ChatCode.success, desc: '', data: 3 })
  await refreshing
  expect(conversations.byID.get('c2c_m0')?.lastMessage?.textElem?.text).toBe('后来的')
})

test('with thousands of conversations, observers of the list run only once per loaded page', async () => {
  await openList(3000)
  getRow('甲2980').element().scrollIntoView()
  await expect.element(getRow('甲2972')).toBeInViewport()
  let runs = 0
  onTestFinished(
    autorun(() => {
      runs += conversations.byID.size && 1
    }),
  )
  while (conversations.hasMore) await conversations.loadData()
  expect(conversations.byID.size).toBeGreaterThan(3000)
  expect(runs).toBeLessThan(20)
})
