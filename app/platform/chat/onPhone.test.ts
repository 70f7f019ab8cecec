import { beforeEach, expect, test, vi } from 'vitest'
import type { ChatService } from '../../../stand-in/chat/service'
import { type Client, expectSuccess, startClient, startLoggedIn, startService, textsOf } from '../../../stand-in/chat/testClients'
import { wait } from '../wait'
import { ChatCode, type Message, MessageStatus } from '.'
import { phoneStore } from './phone/PhoneStore'

const [sales, lawyer] = ['u1001', 'u1004']
const lawyerConversationID = `c2c_${lawyer}`
const newestQuery = { userID: lawyer, count: 20, direction: 'older' } as const
let service: ChatService

beforeEach(async () => {
  service = await startService()
})

/** Starts the app offline. The account is known, but its login is still pending. */
async function startOffline(userID: string): Promise<Client> {
  const client = await startClient(service)
  client.connection.isDown = true
  const accountOpened = new Promise((resolve) => client.chat.onSession({ accountChanged: resolve }))
  void client.chat.login(userID, service.signatureFor(userID))
  expect(await accountOpened).toBe(userID)
  return client
}

/** Returns a stored record of the account as text. Records are written shortly after each change. */
const storedText = async (name: string) => JSON.stringify(await phoneStore.read(sales, name, name))

test('the conversation list, a chat and its search work offline', async () => {
  const client = await startLoggedIn(service, sales)
  service.fill({ from: sales, userID: lawyer }, 150)
  const onlineList = await expectSuccess(client.chat.getConversationList('0', 20))
  const cloudPage = await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud' }))
  await expectSuccess(
    client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud', lastMsgSeq: Number(cloudPage.messageList.at(-1)!.seq) - 1 }),
  )
  service.postText({ from: lawyer, userID: sales }, '材料收到了')
  service.postText({ from: lawyer, userID: sales }, '说错了')
  await expect.poll(() => client.received).toHaveLength(2)
  const [wrongMessage, , , ownMessage] = (await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' })))
    .messageList
  await expectSuccess(client.chat.revokeMessage(ownMessage!.msgID))
  service.as(lawyer).revokeMessage(wrongMessage!.msgID)
  await expect.poll(() => storedText(`messages/${lawyerConversationID}`)).toContain(`"status":${MessageStatus.revoked}`)
  client.connection.cut()

  const offlineClient = await startOffline(sales)
  const cachedList = await expectSuccess(offlineClient.chat.getConversationList('0', 20))
  expect(cachedList.list.map(({ conversationID }) => conversationID).sort()).toEqual(
    onlineList.list.map(({ conversationID }) => conversationID).sort(),
  )
  const localPage = await expectSuccess(offlineClient.chat.getHistoryMessageList({ ...newestQuery, source: 'local', count: 100 }))
  expect(localPage.isFinished).toBe(false)
  expect(localPage.messageList).toHaveLength(42)
  expect(textsOf(localPage.messageList).slice(0, 3)).toEqual([undefined, '材料收到了', '第150条消息'])
  const searchQuery = { conversationID: lawyerConversationID, keywords: ['第14'], pageIndex: 0, pageSize: 5 }
  // One of the ten matches was revoked.
  expect(await expectSuccess(offlineClient.chat.searchLocalMessages(searchQuery))).toMatchObject({ count: 9, messages: { length: 5 } })
})

test('cleared history disappears from the phone, even if another device has cleared it', async () => {
  const countMessages = async ({ chat }: Client, source: 'local' | 'cloud') =>
    (await expectSuccess(chat.getHistoryMessageList({ ...newestQuery, source }))).messageList.length
  const client = await startLoggedIn(service, sales)
  service.fill({ from: lawyer, userID: sales }, 5)
  expect([await countMessages(client, 'cloud'), await countMessages(client, 'local')]).toEqual([5, 5])
  await expectSuccess(client.chat.logout())
  service.as(sales).clearC2CHistory(lawyer)
  const secondClient = await startLoggedIn(service, sales)
  await expectSuccess(secondClient.chat.getConversationList('0', 20))
  expect([await countMessages(secondClient, 'cloud'), await countMessages(secondClient, 'local')]).toEqual([0, 0])

  const sentMessage = await expectSuccess(secondClient.sendText('在吗', { receiver: lawyer }))
  await expectSuccess(secondClient.chat.clearC2CHistory(lawyer))
  await expectSuccess(secondClient.chat.logout())
  const thirdClient = await startLoggedIn(service, sales)
  expect(await countMessages(thirdClient, 'local')).toBe(0)
  const messageModified = new Promise<Message>((resolve) => thirdClient.chat.onMessages({ modified: resolve }))
  service.as(lawyer).modifyMessage({ ...sentMessage, cloudCustomData: '{"messageReaction":{"128077":["u1004"]}}' })
  await messageModified
  expect(await countMessages(thirdClient, 'local')).toBe(0)

  await expectSuccess(thirdClient.chat.logout())
  service.postText({ from: lawyer, userID: sales }, '后来的')
  const fourthClient = await startLoggedIn(service, sales)
  await expectSuccess(fourthClient.chat.getConversationList('0', 20))
  const loadLocalPage = () => expectSuccess(fourthClient.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))
  expect(await loadLocalPage()).toEqual({ messageList: [], isFinished: false })
  await expectSuccess(fourthClient.chat.clearC2CHistory(lawyer))
  expect(await loadLocalPage()).toEqual({ messageList: [], isFinished: true })
})

test('a message that is marked as played while its chat is loading stays marked', async () => {
  const { msgID } = service.postText({ from: lawyer, userID: sales }, '材料收到了')
  const client = await startLoggedIn(service, sales)
  client.connection.bytesPerMs = 10 // so slow that the service responds to the first request before it gets the second
  const pendingPage = client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud' })
  const pendingMark = client.chat.setLocalCustomInt(msgID, 1)
  expect((await expectSuccess(pendingPage)).messageList).toMatchObject([{ localCustomInt: 1 }])
  await expectSuccess(pendingMark)
  await expect
    .poll(async () => (await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))).messageList)
    .toMatchObject([{ localCustomInt: 1 }])
})

test('data that was set on an unsent message is kept, even if its chat is loading when it is sent', async () => {
  const client = await startLoggedIn(service, sales)
  client.connection.bytesPerMs = 10 // the service gets the message, then the request for the page, then the data
  const pendingSend = client.sendText('在吗', { receiver: lawyer })
  await wait(0)
  const pendingPage = client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud' })
  const [{ msgID }] = (await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))).messageList as [Message]
  await expectSuccess(client.chat.setLocalCustomData(msgID, '译文'))
  await Promise.all([pendingSend, pendingPage])
  await expect.poll(() => service.as(sales).findMessages([msgID])).toMatchObject([{ localCustomData: '译文' }])
  await expectSuccess(client.chat.getServerTime()) // by now the phone has the response
  const { messageList } = await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))
  expect(messageList).toMatchObject([{ localCustomData: '译文' }])
})

test('an offline draft survives a restart, and reaches the service later', async () => {
  const client = await startLoggedIn(service, sales)
  await expectSuccess(client.sendText('在吗', { receiver: lawyer }))
  await expectSuccess(client.chat.getConversationList('0', 20))
  await expect.poll(() => storedText('conversations')).toContain(lawyerConversationID)
  const shownDrafts: string[] = []
  client.chat.onConversations({ changed: (list) => shownDrafts.push(...list.map(({ draftText }) => draftText)) })
  client.connection.breakSilently()
  void client.chat.setConversationDraft(lawyerConversationID, '写')
  expect(shownDrafts).toEqual(['写']) // the draft is shown before the app notices that the connection is dead
  client.connection.cut()
  await expectSuccess(client.chat.setConversationDraft(lawyerConversationID, '写到一'))
  await expectSuccess(client.chat.setConversationDraft(lawyerConversationID, '写到一半'))

  const restartedClient = await startOffline(sales)
  const [firstConversation] = (await expectSuccess(restartedClient.chat.getConversationList('0', 20))).list
  expect(firstConversation).toMatchObject({ conversationID: lawyerConversationID, draftText: '写到一半' })
  restartedClient.connection.restore()
  await expect.poll(() => service.as(sales).getConversation(lawyerConversationID).draftText).toBe('写到一半')
  await expectSuccess(restartedClient.chat.setConversationDraft(lawyerConversationID, ''))
  expect((await expectSuccess(restartedClient.chat.getConversation(lawyerConversationID))).draftText).toBe('')
})

test('after too many missed events, the conversation list and chats are reloaded', async () => {
  const client = await startLoggedIn(service, sales)
  const events: string[] = []
  client.chat.onSession({ connected: () => events.push('connected') })
  client.chat.onSession({ connected: () => events.push('for another listener too') })
  client.chat.onConversations({ syncFinished: () => events.push('list') })
  client.chat.onMessages({ missed: () => events.push('chats') })
  client.connection.cut()
  for (let index = 0; index < 5_100; index++) service.postText({ from: lawyer, userID: sales }, `${index}`)
  client.connection.restore()
  await expect.poll(() => events).toEqual(['connected', 'for another listener too', 'list', 'chats'])
  expect(client.received).toEqual([])
  const localPage = await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))
  const cloudPage = await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud' }))
  expect(textsOf(cloudPage.messageList)[0]).toBe('5099')
  expect(localPage.messageList).toEqual([])

  await expectSuccess(client.chat.getConversationList('0', 1))
  client.connection.cut()
  client.connection.restore()
  await expect.poll(() => events.length).toBe(6)

  client.connection.losesResponses = true
  const pendingList = client.chat.getConversationList('0', 1)
  client.connection.cut()
  client.connection.restore()
  await expect.poll(() => events.slice(6)).toEqual(['connected', 'for another listener too', 'list'])
  await expectSuccess(pendingList)

  client.connection.cut()
  // Offline, there are no further pages.
  expect(await expectSuccess(client.chat.getConversationList('0', 1))).toMatchObject({ nextSeq: '0' })
  await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud' }))
  client.connection.restore()
  await expect.poll(() => events.slice(9)).toEqual(['connected', 'for another listener too', 'list', 'chats'])

  client.connection.cut()
  client.connection.restore()
  await expect.poll(() => events.slice(13)).toEqual(['connected', 'for another listener too', 'list']) // chats are reloaded only once
})

test.each(['newest', 'older'])('after the phone’s copy of the %s messages was shown offline, the chat is reloaded', async (part) => {
  const client = await startLoggedIn(service, sales)
  const { seq } = await expectSuccess(client.sendText('在吗', { receiver: lawyer }))
  const onMissed = vi.fn()
  client.chat.onMessages({ missed: onMissed })
  client.connection.cut()
  const lastMsgSeq = part === 'older' ? Number(seq) : undefined
  const { messageList } = await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud', lastMsgSeq }))
  expect(textsOf(messageList)).toEqual(['在吗'])
  client.connection.restore()
  await expect.poll(() => onMissed).toHaveBeenCalledOnce()
})

test('a page that is still loading after a disconnect has the latest changes, so the chat is not reloaded', async () => {
  const client = await startLoggedIn(service, sales)
  const message = await expectSuccess(client.sendText('在吗', { receiver: lawyer }))
  const onMissed = vi.fn()
  client.chat.onMessages({ missed: onMissed })
  client.connection.heldText = '"messageList"'
  const pendingPage = client.chat.getHistoryMessageList({ ...newestQuery, source: 'cloud' })
  await expectSuccess(client.chat.getServerTime()) // by now the service has responded with the page, too
  client.connection.cut()
  client.connection.heldText = ''
  const cloudCustomData = '{"messageReaction":{"128077":["u1004"]}}'
  service.as(lawyer).modifyMessage({ ...message, cloudCustomData })
  client.connection.restore()
  expect((await expectSuccess(pendingPage)).messageList).toMatchObject([{ cloudCustomData }])
  expect(onMissed).not.toHaveBeenCalled()
})

test('the first conversation list has the newest message, even if the connection breaks repeatedly', async () => {
  const client = await startLoggedIn(service, sales)
  let texts: unknown[] = []
  const updateTexts = async () => {
    const { data } = await client.chat.getConversationList('0', 20)
    if (data) texts = textsOf(data.list.flatMap(({ lastMessage }) => lastMessage ?? []))
  }
  client.chat.onConversations({ syncFinished: updateTexts })
  client.connection.heldText = '"nextSeq"'
  void updateTexts()
  client.connection.cut()
  client.connection.restore()
  await expect.poll(() => client.sessionEvents).toHaveLength(2)
  await expectSuccess(client.chat.getServerTime()) // responses are sent in order, so the list was sent, too, and is held back
  client.connection.cut()
  client.connection.heldText = ''
  service.postText({ from: lawyer, userID: sales }, '材料收到了')
  client.connection.restore()
  await expect.poll(() => texts).toContain('材料收到了')
  // One request for each connection.
  expect(client.connection.sent.filter((packet) => String(packet).includes('"getConversationList"'))).toHaveLength(3)
})

test('a record that could not be stored is retried with the next change, unless storage is cleared, and does not block others', async () => {
  vi.spyOn(window, 'reportError').mockReturnValue()
  const { put } = IDBObjectStore.prototype
  const failOnce = () =>
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(() => {
      throw new DOMException('', 'QuotaExceededError')
    })
  const readAll = () => phoneStore.read(sales, '', '\uffff')
  failOnce()
  phoneStore.set(sales, '1', '一')
  expect(await readAll()).toEqual([])
  phoneStore.set(sales, '2', '二')
  expect(await readAll()).toEqual(['一', '二'])
  failOnce()
  phoneStore.set(sales, '3', '三')
  phoneStore.set(sales, '4', '四')
  expect(await readAll()).toEqual(['一', '二', '三', '四'])

  failOnce()
  phoneStore.set(sales, '5', '五')
  await phoneStore.clear()
  phoneStore.set(sales, '6', '六')
  expect(await readAll()).toEqual(['六'])

  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
    if (String(key).includes('large')) throw new DOMException('', 'QuotaExceededError')
    return put.call(this, value, key)
  })
  phoneStore.set(sales, 'large', '很长')
  phoneStore.set(sales, '7', '七')
  expect(await readAll()).toEqual(['六', '七'])
  vi.restoreAllMocks()
})

test('stored records of another build with a different format do not prevent logging in', async () => {
  const names = ['self', 'conversations', `messages/${lawyerConversationID}`, 'unsent/1', 'changes/1', 'files/1']
  for (const name of names) phoneStore.set(sales, name, { of: 'another build' })
  const client = await startLoggedIn(service, sales)
  await expectSuccess(client.sendText('在吗', { receiver: lawyer }))
  expect(textsOf((await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))).messageList)).toEqual([
    '在吗',
  ])
  expect(await client.chat.unsentCount()).toBe(0)
})

test('forgetting an account deletes all its data, and the next user never sees any', async () => {
  const client = await startLoggedIn(service, sales)
  await expectSuccess(client.chat.getConversationList('0', 20))
  client.connection.cut()
  await expectSuccess(client.chat.setConversationDraft(lawyerConversationID, '秘密'))
  await expect.poll(async () => (await phoneStore.read(sales, '', '\uffff')).length).toBeGreaterThan(1)
  const lawyerClient = await startOffline(lawyer)
  expect((await expectSuccess(lawyerClient.chat.getConversation(`c2c_${sales}`))).draftText).toBe('')

  await client.chat.forgetAccounts()
  await wait(1200) // time for late writes, which must not happen
  expect(await phoneStore.read(sales, '', '\uffff')).toEqual([])
  expect((await client.chat.setConversationDraft(lawyerConversationID, '谁')).code).toBe(ChatCode.notLoggedIn)
})
