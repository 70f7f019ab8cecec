import { beforeEach, expect, test, vi } from 'vitest'
import type { ChatService } from '../../../stand-in/chat/service'
import { type Client, expectSuccess, startClient, startLoggedIn, startService, textsOf } from '../../../stand-in/chat/testClients'
import { wait } from '../wait'
import { ChatCode, type Message, MessageStatus } from '.'
import { phoneStore } from './phone/PhoneStore'

const [sales, lawyer] = ['u1001', 'u1004']
const withLawyer = `c2c_${lawyer}`
const newest = { userID: lawyer, count: 20, direction: 'older' } as const
let service: ChatService

beforeEach(async () => {
  service = await startService()
})

/** Starts the app offline. The account is known, but its login is still pending. */
async function startOffline(userID: string): Promise<Client> {
  const client = await startClient(service)
  client.connection.isDown = true
  const held = new Promise((resolve) => client.chat.onSession({ accountChanged: resolve }))
  void client.chat.login(userID, service.signatureFor(userID))
  expect(await held).toBe(userID)
  return client
}

/** Returns a stored record of the account as text. Records are written shortly after each change. */
const storedText = async (name: string) => JSON.stringify(await phoneStore.read(sales, name, name))

test('the conversation list, a chat and its search work offline', async () => {
  const one = await startLoggedIn(service, sales)
  service.fill({ from: sales, userID: lawyer }, 150)
  const list = await expectSuccess(one.chat.getConversationList('0', 20))
  const cloud = await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'cloud' }))
  await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'cloud', lastMsgSeq: Number(cloud.messageList.at(-1)!.seq) - 1 }))
  service.postText({ from: lawyer, userID: sales }, '材料收到了')
  service.postText({ from: lawyer, userID: sales }, '说错了')
  await expect.poll(() => one.received).toHaveLength(2)
  const [wrong, , , own] = (await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'local' }))).messageList
  await expectSuccess(one.chat.revokeMessage(own!.msgID))
  service.as(lawyer).revokeMessage(wrong!.msgID)
  await expect.poll(() => storedText(`messages/${withLawyer}`)).toContain(`"status":${MessageStatus.revoked}`)
  one.connection.cut()

  const offline = await startOffline(sales)
  const known = await expectSuccess(offline.chat.getConversationList('0', 20))
  expect(known.list.map(({ conversationID }) => conversationID).sort()).toEqual(
    list.list.map(({ conversationID }) => conversationID).sort(),
  )
  const local = await expectSuccess(offline.chat.getHistoryMessageList({ ...newest, source: 'local', count: 100 }))
  expect(local.isFinished).toBe(false)
  expect(local.messageList).toHaveLength(42)
  expect(textsOf(local.messageList).slice(0, 3)).toEqual([undefined, '材料收到了', '第150条消息'])
  const search = { conversationID: withLawyer, keywords: ['第14'], pageIndex: 0, pageSize: 5 }
  // One of the ten matches was revoked.
  expect(await expectSuccess(offline.chat.searchLocalMessages(search))).toMatchObject({ count: 9, messages: { length: 5 } })
})

test('cleared history disappears from the phone, also if another device cleared it', async () => {
  const look = async ({ chat }: Client, source: 'local' | 'cloud') =>
    (await expectSuccess(chat.getHistoryMessageList({ ...newest, source }))).messageList.length
  const one = await startLoggedIn(service, sales)
  service.fill({ from: lawyer, userID: sales }, 5)
  expect([await look(one, 'cloud'), await look(one, 'local')]).toEqual([5, 5])
  await expectSuccess(one.chat.logout())
  service.as(sales).clearC2CHistory(lawyer)
  const again = await startLoggedIn(service, sales)
  await expectSuccess(again.chat.getConversationList('0', 20))
  expect([await look(again, 'cloud'), await look(again, 'local')]).toEqual([0, 0])

  const said = await expectSuccess(again.sendText('在吗', { receiver: lawyer }))
  await expectSuccess(again.chat.clearC2CHistory(lawyer))
  await expectSuccess(again.chat.logout())
  const last = await startLoggedIn(service, sales)
  expect(await look(last, 'local')).toBe(0)
  const reacted = new Promise<Message>((resolve) => last.chat.onMessages({ modified: resolve }))
  service.as(lawyer).modifyMessage({ ...said, cloudCustomData: '{"messageReaction":{"128077":["u1004"]}}' })
  await reacted
  expect(await look(last, 'local')).toBe(0)

  await expectSuccess(last.chat.logout())
  service.postText({ from: lawyer, userID: sales }, '后来的')
  const next = await startLoggedIn(service, sales)
  await expectSuccess(next.chat.getConversationList('0', 20))
  const stored = () => expectSuccess(next.chat.getHistoryMessageList({ ...newest, source: 'local' }))
  expect(await stored()).toEqual({ messageList: [], isFinished: false })
  await expectSuccess(next.chat.clearC2CHistory(lawyer))
  expect(await stored()).toEqual({ messageList: [], isFinished: true })
})

test('an offline draft survives a restart, and reaches the service later', async () => {
  const one = await startLoggedIn(service, sales)
  await expectSuccess(one.sendText('在吗', { receiver: lawyer }))
  await expectSuccess(one.chat.getConversationList('0', 20))
  await expect.poll(() => storedText('conversations')).toContain(withLawyer)
  const shown: string[] = []
  one.chat.onConversations({ changed: (list) => shown.push(...list.map(({ draftText }) => draftText)) })
  one.connection.breakSilently()
  void one.chat.setConversationDraft(withLawyer, '写')
  expect(shown).toEqual(['写']) // even before the app notices that the connection is dead
  one.connection.cut()
  await expectSuccess(one.chat.setConversationDraft(withLawyer, '写到一'))
  await expectSuccess(one.chat.setConversationDraft(withLawyer, '写到一半'))

  const again = await startOffline(sales)
  const [first] = (await expectSuccess(again.chat.getConversationList('0', 20))).list
  expect(first).toMatchObject({ conversationID: withLawyer, draftText: '写到一半' })
  again.connection.restore()
  await expect.poll(() => service.as(sales).getConversation(withLawyer).draftText).toBe('写到一半')
  await expectSuccess(again.chat.setConversationDraft(withLawyer, ''))
  expect((await expectSuccess(again.chat.getConversation(withLawyer))).draftText).toBe('')
})

test('after too many missed events, the conversation list and chats are reloaded', async () => {
  const one = await startLoggedIn(service, sales)
  const events: string[] = []
  one.chat.onSession({ connected: () => events.push('connected') })
  one.chat.onSession({ connected: () => events.push('for another listener too') })
  one.chat.onConversations({ syncFinished: () => events.push('list') })
  one.chat.onMessages({ missed: () => events.push('chats') })
  one.connection.cut()
  for (let index = 0; index < 5_100; index++) service.postText({ from: lawyer, userID: sales }, `${index}`)
  one.connection.restore()
  await expect.poll(() => events).toEqual(['connected', 'for another listener too', 'list', 'chats'])
  expect(one.received).toEqual([])
  const local = await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'local' }))
  const cloud = await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'cloud' }))
  expect(textsOf(cloud.messageList)[0]).toBe('5099')
  expect(local.messageList).toEqual([])

  await expectSuccess(one.chat.getConversationList('0', 1))
  one.connection.cut()
  one.connection.restore()
  await expect.poll(() => events.length).toBe(6)

  one.connection.losesResponses = true
  const asked = one.chat.getConversationList('0', 1)
  one.connection.cut()
  one.connection.restore()
  await expect.poll(() => events.slice(6)).toEqual(['connected', 'for another listener too', 'list'])
  await expectSuccess(asked)

  one.connection.cut()
  expect(await expectSuccess(one.chat.getConversationList('0', 1))).toMatchObject({ nextSeq: '0' }) // offline, there are no further pages
  await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'cloud' }))
  one.connection.restore()
  await expect.poll(() => events.slice(9)).toEqual(['connected', 'for another listener too', 'list', 'chats'])

  await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'cloud' }))
  one.connection.heldText = '5099'
  void one.chat.getHistoryMessageList({ ...newest, source: 'cloud' })
  await expectSuccess(one.chat.getHistoryMessageList({ ...newest, userID: 'u1002', source: 'cloud' }))
  one.connection.cut()
  one.connection.restore()
  await expect.poll(() => events.slice(13)).toEqual(['connected', 'for another listener too', 'list', 'chats'])

  one.connection.cut()
  one.connection.restore()
  await expect.poll(() => events.slice(17)).toEqual(['connected', 'for another listener too', 'list']) // chats are reloaded only once
})

test('the first conversation list has the newest message, even if the connection breaks repeatedly', async () => {
  const one = await startLoggedIn(service, sales)
  let texts: unknown[] = []
  const read = async () => {
    const { data } = await one.chat.getConversationList('0', 20)
    if (data) texts = textsOf(data.list.flatMap(({ lastMessage }) => lastMessage ?? []))
  }
  one.chat.onConversations({ syncFinished: read })
  one.connection.heldText = '"nextSeq"'
  void read()
  one.connection.cut()
  one.connection.restore()
  await expect.poll(() => one.sessionEvents).toHaveLength(2)
  await expectSuccess(one.chat.getServerTime()) // by now the service has responded, but the response was held back
  one.connection.cut()
  one.connection.heldText = ''
  service.postText({ from: lawyer, userID: sales }, '材料收到了')
  one.connection.restore()
  await expect.poll(() => texts).toContain('材料收到了')
  expect(one.connection.sent.filter((packet) => String(packet).includes('"getConversationList"'))).toHaveLength(3) // one for each connection
})

test('a record that could not be stored is retried with the next change, unless storage is cleared, and does not block others', async () => {
  vi.spyOn(window, 'reportError').mockReturnValue()
  const { put } = IDBObjectStore.prototype
  const failOnce = () =>
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(() => {
      throw new DOMException('', 'QuotaExceededError')
    })
  const all = () => phoneStore.read(sales, '', '\uffff')
  failOnce()
  phoneStore.set(sales, '1', '一')
  expect(await all()).toEqual([])
  phoneStore.set(sales, '2', '二')
  expect(await all()).toEqual(['一', '二'])
  failOnce()
  phoneStore.set(sales, '3', '三')
  phoneStore.set(sales, '4', '四')
  expect(await all()).toEqual(['一', '二', '三', '四'])

  failOnce()
  phoneStore.set(sales, '5', '五')
  await phoneStore.clear()
  phoneStore.set(sales, '6', '六')
  expect(await all()).toEqual(['六'])

  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
    if (String(key).includes('large')) throw new DOMException('', 'QuotaExceededError')
    return put.call(this, value, key)
  })
  phoneStore.set(sales, 'large', '很长')
  phoneStore.set(sales, '7', '七')
  expect(await all()).toEqual(['六', '七'])
  vi.restoreAllMocks()
})

test('stored records of another build with a different format do not prevent logging in', async () => {
  const names = ['self', 'conversations', `messages/${withLawyer}`, 'unsent/1', 'changes/1', 'files/1']
  for (const name of names) phoneStore.set(sales, name, { of: 'another build' })
  const one = await startLoggedIn(service, sales)
  await expectSuccess(one.sendText('在吗', { receiver: lawyer }))
  expect(textsOf((await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'local' }))).messageList)).toEqual(['在吗'])
  expect(await one.chat.unsentCount()).toBe(0)
})

test('forgetting an account deletes all its data, and the next user never sees any', async () => {
  const one = await startLoggedIn(service, sales)
  await expectSuccess(one.chat.getConversationList('0', 20))
  one.connection.cut()
  await expectSuccess(one.chat.setConversationDraft(withLawyer, '秘密'))
  await expect.poll(async () => (await phoneStore.read(sales, '', '\uffff')).length).toBeGreaterThan(1)
  const other = await startOffline(lawyer)
  expect((await expectSuccess(other.chat.getConversation(`c2c_${sales}`))).draftText).toBe('')

  await one.chat.forgetAccounts()
  await wait(1200) // time for late writes, which must not happen
  expect(await phoneStore.read(sales, '', '\uffff')).toEqual([])
  expect((await one.chat.setConversationDraft(withLawyer, '谁')).code).toBe(ChatCode.notLoggedIn)
})
