import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ChatService } from '../../../stand-in/chat/service'
import {
  type Client,
  expectSuccess,
  loadTexts,
  memoryDisk,
  sendOptions,
  startClient,
  startLoggedIn,
  startService,
  textsOf,
} from '../../../stand-in/chat/testClients'
import { wait } from '../wait'
import { ChatCode, type Message, MessageStatus } from '.'
import { phoneStore } from './phone/PhoneStore'

const [sales, agent, lawyer] = ['u1001', 'u1002', 'u1004']
const toLawyer = { receiver: lawyer }
const newest = { userID: lawyer, count: 20, direction: 'older' } as const
const withLawyer = `c2c_${lawyer}`
let service: ChatService

beforeEach(async () => {
  service = await startService()
})
afterEach(() => void vi.useRealTimers())

const fakeTimers = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] })

/** Returns the texts of a chat as this phone shows it. */
const shownBy = async ({ chat }: Client, userID = lawyer) =>
  textsOf((await expectSuccess(chat.getHistoryMessageList({ ...newest, userID, source: 'local' }))).messageList).reverse()

/** Closes the app and starts it again offline. */
async function restart(client: Client, disk = memoryDisk()): Promise<Client> {
  client.connection.cut()
  await shownBy(client) // waits until received messages are processed
  await wait(1200) // received messages are stored once a second
  const again = await startClient(service, disk)
  again.connection.isDown = true
  const held = new Promise((resolve) => again.chat.onSession({ accountChanged: resolve }))
  void again.chat.login(sales, service.signatureFor(sales))
  await held
  return again
}

test('offline messages are sent after reconnecting, even after a restart, and are ordered as on the service', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  await expectSuccess(one.sendText('一', toLawyer))
  one.connection.cut()
  expect((await expectSuccess(one.sendText('二', toLawyer))).status).toBe(MessageStatus.sending)
  await expectSuccess(one.sendText('三', toLawyer))
  await expectSuccess(other.sendText('这期间说的', { receiver: sales }))

  const again = await restart(one)
  await expectSuccess(again.sendText('四', toLawyer))
  expect(await shownBy(again)).toEqual(['一', '二', '三', '四'])
  expect(await again.chat.unsentCount()).toBe(3)
  again.connection.restore()
  const inOrder = ['一', '这期间说的', '二', '三', '四']
  await expect.poll(() => loadTexts(sales, other)).toEqual(inOrder)
  await expect.poll(() => loadTexts(lawyer, again)).toEqual(inOrder)
  await expect.poll(() => shownBy(again)).toEqual(inOrder)
  expect(await again.chat.unsentCount()).toBe(0)
})

test('messages written while the login is being renewed are sent after it', async () => {
  const [one, other] = [await startClient(service), await startLoggedIn(service, lawyer)]
  expect((await one.chat.login(sales, 'old')).code).toBe(ChatCode.signatureWrong)
  expect((await expectSuccess(one.sendText('在吗', toLawyer))).status).toBe(MessageStatus.sending)
  await expectSuccess(one.chat.login(sales, service.signatureFor(sales)))
  await expect.poll(() => other.received).toEqual(['在吗'])
})

test('messages can be revoked and deleted offline, and the service is updated later, even after a restart', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const [wrong, old] = [await expectSuccess(one.sendText('说错了', toLawyer)), await expectSuccess(one.sendText('没用了', toLawyer))]
  await expectSuccess(one.sendText('留着', toLawyer))
  one.connection.cut()
  const unsaid = await expectSuccess(one.sendText('不说了', toLawyer))
  for (const { msgID } of [wrong, unsaid]) await expectSuccess(one.chat.revokeMessage(msgID))
  await expectSuccess(one.chat.deleteMessages([old.msgID]))

  const again = await restart(one)
  const { messageList } = await expectSuccess(again.chat.getHistoryMessageList({ ...newest, source: 'local' }))
  expect(messageList.map(({ leaving }) => leaving)).toEqual([undefined, 'delete', 'revoke'])
  expect(await again.chat.unsentCount()).toBe(1)
  const happened: unknown[] = []
  again.chat.onMessages({ revoked: (msgID) => happened.push(msgID), deleted: (msgIDs) => happened.push(...msgIDs) })
  again.connection.restore()
  await expect.poll(() => new Set(happened)).toEqual(new Set([wrong.msgID, old.msgID]))
  expect(await loadTexts(lawyer, again)).toEqual(['说错了', '留着'])
  expect(await loadTexts(sales, other)).toEqual([undefined, '没用了', '留着'])
  expect(other.received).not.toContain('不说了')
})

test('messages deleted offline stay deleted after a restart', async () => {
  const one = await startLoggedIn(service, sales)
  await expectSuccess(one.sendText('留着', toLawyer))
  const [wrong, ...old] = [
    await expectSuccess(one.sendText('说错了', toLawyer)),
    await expectSuccess(one.sendText('没用了', toLawyer)),
    await expectSuccess(one.sendText('也没用了', toLawyer)),
  ]
  one.connection.cut()
  await expectSuccess(one.chat.revokeMessage(wrong!.msgID))
  for (const { msgID } of old) await expectSuccess(one.chat.deleteMessages([wrong!.msgID, msgID]))
  const again = await restart(one)
  const gone = new Promise((resolve) => again.chat.onMessages({ deleted: resolve }))
  again.connection.restore()
  await gone
  await expect.poll(() => shownBy(again)).toEqual(['留着'])
})

test('a deleted message disappears at once, even if the storage of the phone does not respond', async () => {
  const { msgID } = service.postText({ from: lawyer, userID: sales }, '早')
  const one = await startLoggedIn(service, sales)
  vi.spyOn(phoneStore, 'keys').mockReturnValueOnce(new Promise(() => {}))
  const gone = vi.fn()
  one.chat.onMessages({ deleted: gone })
  await expectSuccess(one.chat.deleteMessages([msgID]))
  expect(gone).toHaveBeenCalledWith([msgID])
})

test('messages written while a conversation is being cleared are sent and kept', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  one.connection.cut()
  const emptied = one.chat.clearC2CHistory(lawyer)
  await one.sendText('还有一件事', toLawyer)
  one.connection.restore()
  await expectSuccess(emptied)
  await expectSuccess(one.sendText('好了', toLawyer))
  expect(await loadTexts(sales, other)).toEqual(['还有一件事', '好了'])
})

test('a message that the service refuses to revoke stays, and the reason is reported', async () => {
  const one = await startLoggedIn(service, sales)
  const { msgID } = service.postText({ from: lawyer, userID: sales }, '别人说的')
  one.connection.cut()
  await expectSuccess(one.chat.revokeMessage(msgID))
  const happened: unknown[] = []
  one.chat.onMessages({ leaving: (_, how) => happened.push(how), refused: (desc) => happened.push(desc) })
  one.connection.restore()
  await expect.poll(() => happened).toEqual([undefined, '没有操作权限'])
  expect((await expectSuccess(one.chat.findMessages([msgID])))[0]!.leaving).toBeUndefined()
})

test('deleting a message whose response was lost revokes it for the receiver', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const revoked: string[] = []
  other.chat.onMessages({ revoked: (msgID) => revoked.push(msgID) })
  one.connection.losesResponses = true
  void one.sendText('二', toLawyer)
  await expect.poll(() => other.received).toEqual(['二'])
  const [{ msgID }] = (await expectSuccess(one.chat.getHistoryMessageList({ ...newest, source: 'local' }))).messageList as [Message]
  one.connection.cut()
  await expectSuccess(one.chat.deleteMessages([msgID]))
  one.connection.restore()
  await expect.poll(() => revoked).toEqual([msgID])
})

test('deleting a message while it is prepared for a retry revokes it if it has already arrived', async () => {
  const disk = memoryDisk({ '/temp/a.txt': new Blob(['甲方']) })
  const [one, other] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  const revoked: string[] = []
  other.chat.onMessages({ revoked: (msgID) => revoked.push(msgID) })
  const { id } = await expectSuccess(one.chat.createFile('/temp/a.txt', ''))
  one.connection.heldText = id
  void one.chat.sendMessage(sendOptions(id, toLawyer))
  await expect.poll(() => other.received).toEqual(['#6'])

  const again = await restart(one, disk)
  again.connection.heldText = '"url"'
  again.connection.restore()
  again.chat.wake(true)
  await expect.poll(() => again.sessionEvents).toContain('connected')
  await expectSuccess(again.chat.deleteMessages([id]))
  again.connection.releaseHeld()
  await expect.poll(() => revoked).toEqual([id])
})

test('a message whose response was lost is shown as read if it was read meanwhile', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  one.connection.losesResponses = true
  const sent = one.sendText('看到了吗', toLawyer)
  await expect.poll(() => other.received).toEqual(['看到了吗'])
  await expectSuccess(other.chat.markC2CRead(sales))
  one.connection.cut()
  one.connection.restore()
  expect(await expectSuccess(sent)).toMatchObject({ status: MessageStatus.sent, isPeerRead: true })
})

test('a dead connection is replaced before the message on it times out, even after a long sleep', async () => {
  fakeTimers()
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const asked = one.chat.getServerTime()
  vi.setSystemTime(Date.now() + 3_600_000)
  await expectSuccess(asked)
  one.connection.breakSilently()
  const sent = one.sendText('还在吗', toLawyer)
  await vi.advanceTimersByTimeAsync(12_000)
  vi.useRealTimers()
  await expectSuccess(sent)
  await expect.poll(() => other.received).toEqual(['还在吗'])
})

test('nothing is sent while the user is signing out, and everything is sent if the user stays', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  one.connection.breakSilently()
  void one.sendText('一', toLawyer)
  one.chat.pause()
  one.chat.wake(true)
  void one.sendText('二', toLawyer)
  await wait(100)
  expect(other.received).toEqual([])
  one.chat.resume()
  await expect.poll(() => other.received).toEqual(['一', '二'])
})

test('after a long time offline, sending a message reconnects at once', async () => {
  fakeTimers()
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  one.connection.cut()
  await vi.advanceTimersByTimeAsync(120_000)
  one.connection.restore()
  const sent = one.sendText('回来了', toLawyer)
  await vi.advanceTimersByTimeAsync(100)
  vi.useRealTimers()
  await expectSuccess(sent)
  expect(other.received).toEqual(['回来了'])
})

test('a text overtakes a slow upload, for sender and receiver', async () => {
  const disk = memoryDisk({ '/temp/a.pdf': new Blob([new Uint8Array(100_000)]) })
  const [one, other] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  one.connection.bytesPerMs = 30
  const { id } = await expectSuccess(one.chat.createFile('/temp/a.pdf', '合同.pdf'))
  const file = one.chat.sendMessage(sendOptions(id, toLawyer))
  await expectSuccess(one.sendText('合同马上到', toLawyer))
  expect(await shownBy(one)).toEqual(['合同马上到', undefined])
  await expectSuccess(file)
  await expect.poll(() => other.received).toEqual(['合同马上到', '#6'])
})

test('a refused message keeps its position, and can be resent with the same id, even after a restart', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const { id } = await expectSuccess(one.chat.createTextAt('刷单返利 看看', ['u1002']))
  const reply = JSON.stringify({ messageReply: { messageID: 'm1' } })
  const refused = await one.chat.sendMessage(sendOptions(id, { ...toLawyer, cloudCustomData: reply }))
  expect(refused).toMatchObject({ code: ChatCode.textRefused, data: { status: MessageStatus.failed } })
  await expectSuccess(one.sendText('下一条', toLawyer))
  expect(await loadTexts(lawyer, one)).toEqual(['刷单返利 看看', '下一条'])

  await one.sendText('刷单返利', { receiver: agent })
  await expectSuccess(one.chat.clearC2CHistory(agent))
  expect(await shownBy(one, agent)).toEqual([])

  service.refusedWords.clear()
  const [{ message, ...unsent }] = (await phoneStore.read<any>(sales, `unsent/${id}`, `unsent/${id}`)) as [any]
  phoneStore.set(sales, `unsent/${id}`, { ...unsent, message: { ...message, after: undefined }, after: message.after }) // the older format
  const again = await restart(one)
  expect(await shownBy(again)).toEqual(['刷单返利 看看', '下一条'])
  again.connection.restore()
  await expectSuccess(again.chat.sendAgain(id))
  await expect.poll(() => other.received).toEqual(['下一条', '刷单返利 看看'])
  expect((await expectSuccess(again.chat.findMessages([id])))[0]).toMatchObject({ status: MessageStatus.sent, cloudCustomData: reply })
  expect((await again.chat.sendAgain(id)).code).toBe(ChatCode.noSuchMessage)
})

test('1,500 unsent messages are stored quickly, and all are sent after a restart', async () => {
  const one = await startLoggedIn(service, sales)
  one.connection.cut()
  const numbers = Array.from({ length: 1500 }, (_, index) => `${index}`)
  const write = vi.spyOn(IDBObjectStore.prototype, 'put')
  for (const text of numbers) void one.sendText(text, toLawyer)
  await expect.poll(async () => (await phoneStore.read(sales, 'unsent/', 'unsent/\uffff')).length).toBe(1500)
  expect(write.mock.calls.length, 'each once or twice, and not all with each').toBeLessThan(3500)
  write.mockRestore()

  const again = await restart(one)
  expect(await shownBy(again)).toEqual(numbers)
  again.connection.restore()
  again.chat.wake(true)
  await expect.poll(() => again.chat.unsentCount()).toBe(0)
  expect(textsOf(service.as(lawyer).getHistoryMessageList({ ...newest, userID: sales, count: 2000, source: 'cloud' }).messageList)).toEqual(
    numbers.toReversed(),
  )
})

test('unsent messages can be annotated, forwarded and merged, and are shown as the last message', async () => {
  const disk = memoryDisk({ '/temp/a.txt': new Blob(['甲方']) })
  const one = await startLoggedIn(service, sales, disk)
  await expectSuccess(one.sendText('第一条', toLawyer))
  await expectSuccess(one.chat.getConversationList('0', 20))
  const changed: (string | undefined)[] = []
  one.chat.onConversations({ changed: (list) => changed.push(...list.map(({ lastMessage }) => lastMessage?.textElem?.text)) })
  const file = await expectSuccess(one.chat.createFile('/temp/a.txt', ''))
  one.connection.cut()
  const text = await expectSuccess(one.sendText('没发出去', toLawyer))
  expect(changed.at(-1)).toBe('没发出去')
  await expectSuccess(one.chat.sendMessage(sendOptions(file.id, toLawyer)))
  await expectSuccess(one.chat.setLocalCustomData(text.msgID, '{"translatedText":"not sent"}'))
  expect((await expectSuccess(one.chat.getConversation(withLawyer))).lastMessage?.elemType).toBe(6)
  const forwarded = await expectSuccess(one.chat.createForward(text.msgID))
  const merged = await expectSuccess(one.chat.createMerger([text.msgID, file.id], '聊天记录', ['没发出去'], ''))

  one.connection.restore()
  one.chat.wake(true)
  await expectSuccess(one.chat.sendMessage(sendOptions(forwarded.id, { receiver: agent })))
  const record = await expectSuccess(one.chat.sendMessage(sendOptions(merged.id, { receiver: agent })))
  const other = await startLoggedIn(service, agent)
  await expect.poll(async () => (await loadTexts(sales, other)).slice(-2)).toEqual(['没发出去', undefined])
  const [first, second] = await expectSuccess(other.chat.downloadMergerMessage(record.msgID))
  expect(first).toMatchObject({ textElem: { text: '没发出去' }, sender: sales })
  expect(await (await fetch(second!.fileElem!.url)).text()).toBe('甲方')
  await expect
    .poll(async () => (await expectSuccess(one.chat.findMessages([text.msgID])))[0])
    .toMatchObject({
      status: MessageStatus.sent,
      localCustomData: '{"translatedText":"not sent"}',
    })
})
