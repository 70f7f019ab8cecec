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
const newestQuery = { userID: lawyer, count: 20, direction: 'older' } as const
const lawyerConversationID = `c2c_${lawyer}`
let service: ChatService

beforeEach(async () => {
  service = await startService()
})
afterEach(() => void vi.useRealTimers())

const fakeTimers = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] })

/** Returns the texts of a chat as this phone shows it. */
const loadShownTexts = async ({ chat }: Client, userID = lawyer) =>
  textsOf((await expectSuccess(chat.getHistoryMessageList({ ...newestQuery, userID, source: 'local' }))).messageList).reverse()

/** Closes the app and starts it again offline. */
async function restart(client: Client, disk = memoryDisk()): Promise<Client> {
  client.connection.cut()
  await loadShownTexts(client) // waits until received messages are processed
  await wait(1200) // received messages are stored once a second
  const restartedClient = await startClient(service, disk)
  restartedClient.connection.isDown = true
  const accountOpened = new Promise((resolve) => restartedClient.chat.onSession({ accountChanged: resolve }))
  void restartedClient.chat.login(sales, service.signatureFor(sales))
  await accountOpened
  return restartedClient
}

test('offline messages are sent after reconnecting, even after a restart, and are ordered as on the service', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  await expectSuccess(client.sendText('一', toLawyer))
  client.connection.cut()
  expect((await expectSuccess(client.sendText('二', toLawyer))).status).toBe(MessageStatus.sending)
  await expectSuccess(client.sendText('三', toLawyer))
  await expectSuccess(lawyerClient.sendText('这期间说的', { receiver: sales }))

  const restartedClient = await restart(client)
  await expectSuccess(restartedClient.sendText('四', toLawyer))
  expect(await loadShownTexts(restartedClient)).toEqual(['一', '二', '三', '四'])
  expect(await restartedClient.chat.unsentCount()).toBe(3)
  restartedClient.connection.restore()
  const orderedTexts = ['一', '这期间说的', '二', '三', '四']
  await expect.poll(() => loadTexts(sales, lawyerClient)).toEqual(orderedTexts)
  await expect.poll(() => loadTexts(lawyer, restartedClient)).toEqual(orderedTexts)
  await expect.poll(() => loadShownTexts(restartedClient)).toEqual(orderedTexts)
  expect(await restartedClient.chat.unsentCount()).toBe(0)
})

test('messages written while the login is being renewed are sent after it', async () => {
  const [client, lawyerClient] = [await startClient(service), await startLoggedIn(service, lawyer)]
  expect((await client.chat.login(sales, 'old')).code).toBe(ChatCode.signatureWrong)
  expect((await expectSuccess(client.sendText('在吗', toLawyer))).status).toBe(MessageStatus.sending)
  await expectSuccess(client.chat.login(sales, service.signatureFor(sales)))
  await expect.poll(() => lawyerClient.received).toEqual(['在吗'])
})

test('messages can be revoked and deleted offline, and the service is updated later, even after a restart', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const [wrongMessage, oldMessage] = [
    await expectSuccess(client.sendText('说错了', toLawyer)),
    await expectSuccess(client.sendText('没用了', toLawyer)),
  ]
  await expectSuccess(client.sendText('留着', toLawyer))
  client.connection.cut()
  const unsentMessage = await expectSuccess(client.sendText('不说了', toLawyer))
  for (const { msgID } of [wrongMessage, unsentMessage]) await expectSuccess(client.chat.revokeMessage(msgID))
  await expectSuccess(client.chat.deleteMessages([oldMessage.msgID]))

  const restartedClient = await restart(client)
  const { messageList } = await expectSuccess(restartedClient.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))
  expect(messageList.map(({ leaving }) => leaving)).toEqual([undefined, 'delete', 'revoke'])
  expect(await restartedClient.chat.unsentCount()).toBe(1)
  const events: unknown[] = []
  restartedClient.chat.onMessages({ revoked: (msgID) => events.push(msgID), deleted: (msgIDs) => events.push(...msgIDs) })
  restartedClient.connection.restore()
  await expect.poll(() => new Set(events)).toEqual(new Set([wrongMessage.msgID, oldMessage.msgID]))
  expect(await loadTexts(lawyer, restartedClient)).toEqual(['说错了', '留着'])
  expect(await loadTexts(sales, lawyerClient)).toEqual([undefined, '没用了', '留着'])
  expect(lawyerClient.received).not.toContain('不说了')
})

test('a discarded message that may have arrived counts as unsent until it is revoked', async () => {
  const client = await startLoggedIn(service, sales)
  const { id } = await expectSuccess(client.chat.createText('不说了'))
  client.connection.breakSilently()
  void client.chat.sendMessage(sendOptions(id, toLawyer))
  await expect.poll(() => client.chat.unsentCount()).toBe(1)
  await expectSuccess(client.chat.deleteMessages([id]))
  await wait(50)
  expect(await client.chat.unsentCount()).toBe(1)
})

test('messages deleted offline stay deleted after a restart', async () => {
  const client = await startLoggedIn(service, sales)
  await expectSuccess(client.sendText('留着', toLawyer))
  const [wrongMessage, ...oldMessages] = [
    await expectSuccess(client.sendText('说错了', toLawyer)),
    await expectSuccess(client.sendText('没用了', toLawyer)),
    await expectSuccess(client.sendText('也没用了', toLawyer)),
  ]
  client.connection.cut()
  await expectSuccess(client.chat.revokeMessage(wrongMessage!.msgID))
  for (const { msgID } of oldMessages) await expectSuccess(client.chat.deleteMessages([wrongMessage!.msgID, msgID]))
  const restartedClient = await restart(client)
  const messagesDeleted = new Promise((resolve) => restartedClient.chat.onMessages({ deleted: resolve }))
  restartedClient.connection.restore()
  await messagesDeleted
  await expect.poll(() => loadShownTexts(restartedClient)).toEqual(['留着'])
})

test('a deleted message disappears at once, even if the storage of the phone does not respond', async () => {
  const { msgID } = service.postText({ from: lawyer, userID: sales }, '早')
  const client = await startLoggedIn(service, sales)
  vi.spyOn(phoneStore, 'keys').mockReturnValueOnce(new Promise(() => {}))
  const onDeleted = vi.fn()
  client.chat.onMessages({ deleted: onDeleted })
  await expectSuccess(client.chat.deleteMessages([msgID]))
  expect(onDeleted).toHaveBeenCalledWith([msgID])
})

test('messages that are unsent while a conversation is being cleared are sent and kept', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const refusedMessage = (await client.sendText('刷单返利', toLawyer)).data!
  service.refusedWords.clear()
  client.connection.cut()
  await client.sendText('马上到', toLawyer)
  const pendingClear = client.chat.clearC2CHistory(lawyer)
  await client.sendText('还有一件事', toLawyer)
  await client.chat.sendAgain(refusedMessage.msgID)
  client.connection.restore()
  await expectSuccess(pendingClear)
  await expectSuccess(client.sendText('好了', toLawyer))
  expect(await loadTexts(sales, lawyerClient)).toEqual(['马上到', '还有一件事', '刷单返利', '好了'])
})

test('after a conversation was cleared, only later messages are shown, even if all responses were lost', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const deleted: string[] = []
  client.chat.onMessages({ deleted: (msgIDs) => deleted.push(...msgIDs) })
  client.connection.losesResponses = true
  const pendingSend = client.sendText('到了吗', toLawyer)
  await expect.poll(() => lawyerClient.received).toEqual(['到了吗'])
  const pendingClear = client.chat.clearC2CHistory(lawyer)
  await expect.poll(() => service.as(sales).getConversation(lawyerConversationID).lastMessage).toBeNull()
  await expectSuccess(lawyerClient.sendText('到了', { receiver: sales }))
  client.connection.cut()
  client.connection.restore()
  await expectSuccess(pendingClear)
  const { msgID } = await expectSuccess(pendingSend)
  await expect.poll(() => deleted).toEqual([msgID])
  expect(await loadShownTexts(client)).toEqual(['到了'])
})

test('a message that reached the service before a restart stays away after its conversation was cleared', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  client.connection.losesResponses = true
  void client.sendText('到了吗', toLawyer)
  await expect.poll(() => lawyerClient.received).toEqual(['到了吗'])
  const restartedClient = await restart(client)
  const onDeleted = vi.fn()
  restartedClient.chat.onMessages({ deleted: onDeleted })
  await wait(0) // the login begins
  const pendingClear = restartedClient.chat.clearC2CHistory(lawyer)
  restartedClient.connection.restore()
  await expectSuccess(pendingClear)
  await expect.poll(() => onDeleted).toHaveBeenCalledOnce()
  expect(await loadShownTexts(restartedClient)).toEqual([])
})

test('a message that the service refuses to revoke stays, and the reason is reported', async () => {
  const client = await startLoggedIn(service, sales)
  const { msgID } = service.postText({ from: lawyer, userID: sales }, '别人说的')
  client.connection.cut()
  await expectSuccess(client.chat.revokeMessage(msgID))
  const events: unknown[] = []
  client.chat.onMessages({ leaving: (_, how) => events.push(how), refused: (desc) => events.push(desc) })
  client.connection.restore()
  await expect.poll(() => events).toEqual([undefined, '没有操作权限'])
  expect((await expectSuccess(client.chat.findMessages([msgID])))[0]!.leaving).toBeUndefined()
})

test('deleting a message whose response was lost revokes it for the receiver, and leaves no gap in the chat on this phone', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  await expectSuccess(client.sendText('一', toLawyer))
  const revoked: string[] = []
  lawyerClient.chat.onMessages({ revoked: (msgID) => revoked.push(msgID) })
  client.connection.losesResponses = true
  void client.sendText('二', toLawyer)
  await expect.poll(() => lawyerClient.received).toEqual(['一', '二'])
  const [{ msgID }] = (await expectSuccess(client.chat.getHistoryMessageList({ ...newestQuery, source: 'local' }))).messageList as [Message]
  client.connection.cut()
  await expectSuccess(client.chat.deleteMessages([msgID]))
  client.connection.restore()
  await expect.poll(() => revoked).toEqual([msgID])
  await expectSuccess(lawyerClient.sendText('三', { receiver: sales }))
  await expect.poll(() => client.received).toEqual(['三'])
  expect(await loadShownTexts(client)).toEqual(['一', '二', '三'])
})

test('deleting a message while it is prepared for a retry revokes it if it has already arrived', async () => {
  const disk = memoryDisk({ '/temp/a.txt': new Blob(['甲方']) })
  const [client, lawyerClient] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  const revoked: string[] = []
  lawyerClient.chat.onMessages({ revoked: (msgID) => revoked.push(msgID) })
  const { id } = await expectSuccess(client.chat.createFile('/temp/a.txt', ''))
  client.connection.heldText = id
  void client.chat.sendMessage(sendOptions(id, toLawyer))
  await expect.poll(() => lawyerClient.received).toEqual(['#6'])

  const restartedClient = await restart(client, disk)
  restartedClient.connection.heldText = '"url"'
  restartedClient.connection.restore()
  restartedClient.chat.wake(true)
  await expect.poll(() => restartedClient.sessionEvents).toContain('connected')
  await expectSuccess(restartedClient.chat.deleteMessages([id]))
  restartedClient.connection.releaseHeld()
  await expect.poll(() => revoked).toEqual([id])
})

test('a message whose response was lost is shown as read if it was read meanwhile', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  client.connection.losesResponses = true
  const pendingSend = client.sendText('看到了吗', toLawyer)
  await expect.poll(() => lawyerClient.received).toEqual(['看到了吗'])
  await expectSuccess(lawyerClient.chat.markC2CRead(sales))
  client.connection.cut()
  client.connection.restore()
  expect(await expectSuccess(pendingSend)).toMatchObject({ status: MessageStatus.sent, isPeerRead: true })
})

test('a dead connection is replaced before a pending message times out, even if the device has slept for an hour', async () => {
  fakeTimers()
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const pendingTime = client.chat.getServerTime()
  vi.setSystemTime(Date.now() + 3_600_000)
  await expectSuccess(pendingTime)
  client.connection.breakSilently()
  const pendingSend = client.sendText('还在吗', toLawyer)
  await vi.advanceTimersByTimeAsync(12_000)
  vi.useRealTimers()
  await expectSuccess(pendingSend)
  await expect.poll(() => lawyerClient.received).toEqual(['还在吗'])
})

test('nothing is sent while the user is signing out, and everything is sent if the user stays', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  client.connection.breakSilently()
  void client.sendText('一', toLawyer)
  client.chat.pause()
  client.chat.wake(true)
  void client.sendText('二', toLawyer)
  await wait(100)
  expect(lawyerClient.received).toEqual([])
  client.chat.resume()
  await expect.poll(() => lawyerClient.received).toEqual(['一', '二'])
})

test('after a long time offline, sending a message reconnects at once', async () => {
  fakeTimers()
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  client.connection.cut()
  await vi.advanceTimersByTimeAsync(120_000)
  client.connection.restore()
  const pendingSend = client.sendText('回来了', toLawyer)
  await vi.advanceTimersByTimeAsync(100)
  vi.useRealTimers()
  await expectSuccess(pendingSend)
  expect(lawyerClient.received).toEqual(['回来了'])
})

test('a text overtakes a slow upload, for sender and receiver', async () => {
  const disk = memoryDisk({ '/temp/a.pdf': new Blob([new Uint8Array(100_000)]) })
  const [client, lawyerClient] = [await startLoggedIn(service, sales, disk), await startLoggedIn(service, lawyer)]
  client.connection.bytesPerMs = 30
  const { id } = await expectSuccess(client.chat.createFile('/temp/a.pdf', '合同.pdf'))
  const pendingFile = client.chat.sendMessage(sendOptions(id, toLawyer))
  await expectSuccess(client.sendText('合同马上到', toLawyer))
  expect(await loadShownTexts(client)).toEqual(['合同马上到', undefined])
  await expectSuccess(pendingFile)
  await expect.poll(() => lawyerClient.received).toEqual(['合同马上到', '#6'])
})

test('a refused message keeps its position, and can be resent with the same id, even after a restart', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const { id } = await expectSuccess(client.chat.createTextAt('刷单返利 看看', ['u1002']))
  const reply = JSON.stringify({ messageReply: { messageID: 'm1' } })
  const refusedResponse = await client.chat.sendMessage(sendOptions(id, { ...toLawyer, cloudCustomData: reply }))
  expect(refusedResponse).toMatchObject({ code: ChatCode.textRefused, data: { status: MessageStatus.failed } })
  await expectSuccess(client.sendText('下一条', toLawyer))
  expect(await loadTexts(lawyer, client)).toEqual(['刷单返利 看看', '下一条'])

  await client.sendText('刷单返利', { receiver: agent })
  await expectSuccess(client.chat.clearC2CHistory(agent))
  expect(await loadShownTexts(client, agent)).toEqual([])

  service.refusedWords.clear()
  const [{ message, ...unsent }] = (await phoneStore.read<any>(sales, `unsent/${id}`, `unsent/${id}`)) as [any]
  // Older builds stored `after` beside the message.
  phoneStore.set(sales, `unsent/${id}`, { ...unsent, message: { ...message, after: undefined }, after: message.after })
  const restartedClient = await restart(client)
  expect(await loadShownTexts(restartedClient)).toEqual(['刷单返利 看看', '下一条'])
  restartedClient.connection.restore()
  await expectSuccess(restartedClient.chat.sendAgain(id))
  await expect.poll(() => lawyerClient.received).toEqual(['下一条', '刷单返利 看看'])
  expect((await expectSuccess(restartedClient.chat.findMessages([id])))[0]).toMatchObject({
    status: MessageStatus.sent,
    cloudCustomData: reply,
  })
  expect((await restartedClient.chat.sendAgain(id)).code).toBe(ChatCode.noSuchMessage)
})

test('1,500 unsent messages are stored quickly, and all are sent after a restart', async () => {
  const client = await startLoggedIn(service, sales)
  client.connection.cut()
  const texts = Array.from({ length: 1500 }, (_, index) => `${index}`)
  const put = vi.spyOn(IDBObjectStore.prototype, 'put')
  for (const text of texts) void client.sendText(text, toLawyer)
  await expect.poll(async () => (await phoneStore.read(sales, 'unsent/', 'unsent/\uffff')).length).toBe(1500)
  expect(put.mock.calls.length, 'each is stored once or twice, not again with every other one').toBeLessThan(3500)
  put.mockRestore()

  const restartedClient = await restart(client)
  expect(await loadShownTexts(restartedClient)).toEqual(texts)
  restartedClient.connection.restore()
  restartedClient.chat.wake(true)
  await expect.poll(() => restartedClient.chat.unsentCount()).toBe(0)
  expect(
    textsOf(service.as(lawyer).getHistoryMessageList({ ...newestQuery, userID: sales, count: 2000, source: 'cloud' }).messageList),
  ).toEqual(texts.toReversed())
})

test('unsent messages can be annotated, forwarded and merged, and are shown as the last message', async () => {
  const disk = memoryDisk({ '/temp/a.txt': new Blob(['甲方']) })
  const client = await startLoggedIn(service, sales, disk)
  await expectSuccess(client.sendText('第一条', toLawyer))
  await expectSuccess(client.chat.getConversationList('0', 20))
  const lastTexts: (string | undefined)[] = []
  client.chat.onConversations({ changed: (list) => lastTexts.push(...list.map(({ lastMessage }) => lastMessage?.textElem?.text)) })
  const createdFile = await expectSuccess(client.chat.createFile('/temp/a.txt', ''))
  client.connection.cut()
  const textMessage = await expectSuccess(client.sendText('没发出去', toLawyer))
  expect(lastTexts.at(-1)).toBe('没发出去')
  await expectSuccess(client.chat.sendMessage(sendOptions(createdFile.id, toLawyer)))
  await expectSuccess(client.chat.setLocalCustomData(textMessage.msgID, '{"translatedText":"not sent"}'))
  expect((await expectSuccess(client.chat.getConversation(lawyerConversationID))).lastMessage?.elemType).toBe(6)
  const createdForward = await expectSuccess(client.chat.createForward(textMessage.msgID))
  const createdMerger = await expectSuccess(client.chat.createMerger([textMessage.msgID, createdFile.id], '聊天记录', ['没发出去'], ''))

  client.connection.restore()
  client.chat.wake(true)
  await expectSuccess(client.chat.sendMessage(sendOptions(createdForward.id, { receiver: agent })))
  const mergedMessage = await expectSuccess(client.chat.sendMessage(sendOptions(createdMerger.id, { receiver: agent })))
  const agentClient = await startLoggedIn(service, agent)
  await expect.poll(async () => (await loadTexts(sales, agentClient)).slice(-2)).toEqual(['没发出去', undefined])
  const [firstPart, secondPart] = await expectSuccess(agentClient.chat.downloadMergerMessage(mergedMessage.msgID))
  expect(firstPart).toMatchObject({ textElem: { text: '没发出去' }, sender: sales })
  expect(await (await fetch(secondPart!.fileElem!.url)).text()).toBe('甲方')
  await expect
    .poll(async () => (await expectSuccess(client.chat.findMessages([textMessage.msgID])))[0])
    .toMatchObject({
      status: MessageStatus.sent,
      localCustomData: '{"translatedText":"not sent"}',
    })
})
