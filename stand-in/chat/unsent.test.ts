/*
 * Checks what becomes of chat messages when the connection fails them: cut, dead, silent or slow.
 * `beforeEach` starts a new service, and clients enter it as different users, each with a `line`
 * that the tests break and restore. Time limits run on a fake clock that the tests move forward by
 * hand. Failed messages must keep their ids, survive a restart through `phoneStore` and reach the
 * partner once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ChatCode, type Message, MessageStatus } from '../../app/platform/chat'
import { phoneStore } from '../../app/platform/chat/PhoneStore'
import type { ChatService } from './service'
import { type Client, enter, memoryDisk, okay, sending, start, startService, textsWith } from './testClients'

const [sales, agent, lawyer] = ['u1001', 'u1002', 'u1004']
const toLawyer = { receiver: lawyer }
const newest = { userID: lawyer, count: 20, direction: 'older' } as const
const withLawyer = `c2c_${lawyer}`
let service: ChatService

beforeEach(async () => {
  service = await startService()
})
// Puts the real clock back even if a test throws halfway; otherwise the next test would start on a
// stopped clock.
afterEach(() => void vi.useRealTimers())

/**
 * Replaces only timers and the date, so promises still settle by themselves and
 * `performance.now()` keeps running. A timer set before this call stays on the real clock, so it
 * must come before the code whose time limit is to pass.
 */
const slowClocks = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] })

/** Messages that a client could not send. */
async function fail(client: Client, ...texts: string[]): Promise<Message[]> {
  client.line.cut()
  slowClocks()
  // Sent on the fake clock but not awaited, because the answers come only once the time below has
  // passed.
  const lost = texts.map((text) => client.say(text, toLawyer))
  await vi.advanceTimersByTimeAsync(16_000)
  vi.useRealTimers()
  return Promise.all(lost.map(async (answer) => (await answer).data!))
}

// 16 seconds are enough for the send to fail with a timeout. The held answer comes after that and
// turns the same message, by its `msgID`, from failed to sent through the `modified` event.
test('an answer that comes late settles the message', async () => {
  const one = await enter(service, sales)
  const modified: Message[] = []
  one.chat.onMessages({ modified: (message) => modified.push(message) })
  slowClocks()
  one.line.heldText = '等一等'
  const lost = one.say('等一等', toLawyer)
  await vi.advanceTimersByTimeAsync(16_000)
  expect(await lost).toMatchObject({ code: ChatCode.timeout, data: { status: MessageStatus.failed } })
  one.line.letGo()
  vi.useRealTimers()
  const [sent] = modified
  expect(sent).toMatchObject({ msgID: (await lost).data!.msgID, status: MessageStatus.sent })
  expect(await textsWith(lawyer, one)).toEqual(['等一等'])
})

test('a message that was read while its answer was lost is shown as read', async () => {
  const [one, other] = [await enter(service, sales), await enter(service, lawyer)]
  one.line.isDeaf = true
  const sent = one.say('看到了吗', toLawyer)
  await expect.poll(() => other.received).toEqual(['看到了吗'])
  await okay(other.chat.markC2CRead(sales))
  // The answer is lost with the old connection, so the pending send must learn its outcome over
  // the new one. By then the partner has read the message, and the result must already say so.
  one.line.cut()
  one.line.restore()
  expect(await okay(sent)).toMatchObject({ status: MessageStatus.sent, isPeerRead: true })
})

test('a connection that died silently is replaced in time for the message on it', async () => {
  slowClocks()
  const [one, other] = [await enter(service, sales), await enter(service, lawyer)]
  one.line.die()
  const sent = one.say('还在吗', toLawyer)
  // Less than the 16 seconds after which other tests expect a failure: the dead connection has to
  // be noticed and replaced within the send's own time limit.
  await vi.advanceTimersByTimeAsync(12_000)
  vi.useRealTimers()
  await okay(sent)
  await expect.poll(() => other.received).toEqual(['还在吗'])
})

test('after a long time without a line, a message finds the service at once', async () => {
  slowClocks()
  const [one, other] = [await enter(service, sales), await enter(service, lawyer)]
  one.line.cut()
  await vi.advanceTimersByTimeAsync(120_000)
  one.line.restore()
  const sent = one.say('回来了', toLawyer)
  // Only 100 ms pass after two minutes offline, so the send can't wait for a longer reconnecting
  // delay to run out.
  await vi.advanceTimersByTimeAsync(100)
  vi.useRealTimers()
  await okay(sent)
  expect(other.received).toEqual(['回来了'])
})

test('a text passes a file that takes its time', async () => {
  const disk = memoryDisk({ '/temp/a.pdf': new Blob([new Uint8Array(300_000)]) })
  const [one, other] = [await enter(service, sales, disk), await enter(service, lawyer)]
  one.line.bytesPerMs = 400
  const { id } = await okay(one.chat.createFile('/temp/a.pdf', '合同.pdf'))
  const file = one.chat.sendMessage(sending(id, toLawyer))
  // The file must be on its way first, or the text would have nothing to overtake. At 400 bytes
  // per ms, its 300,000 bytes need 750 ms.
  await expect.poll(() => one.line.sent.some((frame) => frame.includes('putFile'))).toBe(true)
  await okay(one.say('合同马上到', toLawyer))
  await okay(file)
  await expect.poll(() => other.received).toEqual(['合同马上到', '#6'])
})

test('a failed message is sent again as the same one, also after a restart', async () => {
  const [one, other] = [await enter(service, sales), await enter(service, lawyer)]
  const { id } = await okay(one.chat.createTextAt('@所有人 看看', ['u1002']))
  one.line.isDeaf = true // it arrives, but its answer is lost
  slowClocks()
  const reply = JSON.stringify({ messageReply: { messageID: 'm1' } })
  const lost = one.chat.sendMessage(sending(id, { ...toLawyer, cloudCustomData: reply }))
  await vi.advanceTimersByTimeAsync(16_000)
  vi.useRealTimers()
  expect((await lost).data!.status).toBe(MessageStatus.failed)

  const again = await start(service)
  // The login can't finish while the line is down, so finding the message below shows that it
  // comes from the phone and not from the service.
  again.line.isDown = true
  const entering = again.chat.login(sales, service.signatureFor(sales))
  await expect.poll(async () => (await again.chat.findMessages([id])).data).toHaveLength(1)
  again.line.restore()
  await okay(entering)
  // The service already got this message before its answer was lost. Entering again may settle it
  // first, and then nothing is left to send; both outcomes must lead to one message at the
  // partner.
  expect(await again.chat.sendAgain(id)).toSatisfy(({ code }) => code === ChatCode.success || code === ChatCode.noSuchMessage)
  await expect.poll(async () => textsWith(lawyer, again)).toEqual(['@所有人 看看'])
  expect((await okay(again.chat.findMessages([id])))[0]).toMatchObject({ status: MessageStatus.sent, cloudCustomData: reply })
  expect(other.received).toEqual(['@所有人 看看'])
  expect((await again.chat.sendAgain(id)).code).toBe(ChatCode.noSuchMessage)
})

test('1,500 unsent messages are quickly written, and all are there after a restart', async () => {
  const one = await enter(service, sales)
  one.line.cut()
  const numbers = Array.from({ length: 1500 }, (_, index) => `${index}`)
  const startedAt = performance.now()
  for (const text of numbers) void one.say(text, toLawyer)
  await expect.poll(async () => (await phoneStore.read(sales, 'unsent/', 'unsent/\uffff')).length).toBe(1500)
  expect(performance.now() - startedAt).toBeLessThan(5_000)

  const again = await enter(service, sales)
  expect(await textsWith(lawyer, again)).toEqual(numbers)
  const { messageList } = await okay(again.chat.getHistoryMessageList({ ...newest, source: 'cloud' }))
  // `newest` asks for 20, yet the list must hold all 1,500, or the store would not be empty at the
  // end. It runs from newest to oldest, so it is reversed to send in the order of writing.
  await Promise.all(messageList.toReversed().map(({ msgID }) => okay(again.chat.sendAgain(msgID))))
  expect(await textsWith(lawyer, again, 2000)).toEqual(numbers)
  expect(await phoneStore.read(sales, 'unsent/', 'unsent/\uffff')).toEqual([])
})

test('what has not reached the service can be noted, forwarded and merged, and is the last word', async () => {
  const disk = memoryDisk({ '/temp/a.txt': new Blob(['甲方']) })
  const one = await enter(service, sales, disk)
  await okay(one.say('第一条', toLawyer))
  await okay(one.chat.getConversationList('0', 20))
  const changed: (string | undefined)[] = []
  one.chat.onConversations({ changed: (list) => changed.push(...list.map(({ lastMessage }) => lastMessage?.textElem?.text)) })
  const file = await okay(one.chat.createFile('/temp/a.txt', ''))
  const [text] = await fail(one, '没发出去')
  expect(changed.at(-1)).toBe('没发出去')
  // Not awaited: the line is still cut from `fail`, and this send is to stay pending, on the real
  // clock, until the line is restored below.
  const lostFile = one.chat.sendMessage(sending(file.id, toLawyer))
  await okay(one.chat.setLocalCustomData(text!.msgID, '{"translatedText":"not sent"}'))
  expect((await okay(one.chat.getConversation(withLawyer))).lastMessage?.elemType).toBe(6)
  const forwarded = await okay(one.chat.createForward(text!.msgID))
  const merged = await okay(one.chat.createMerger([text!.msgID, file.id], '聊天记录', ['没发出去'], ''))

  one.line.restore()
  one.chat.wake(true)
  await okay(lostFile)
  await okay(one.chat.sendMessage(sending(forwarded.id, { receiver: agent })))
  const record = await okay(one.chat.sendMessage(sending(merged.id, { receiver: agent })))
  const other = await enter(service, agent)
  const [first, second] = await okay(other.chat.downloadMergerMessage(record.msgID))
  expect(first).toMatchObject({ textElem: { text: '没发出去' }, sender: sales })
  expect(await (await fetch(second!.fileElem!.url)).text()).toBe('甲方')
  expect((await textsWith(sales, other)).at(-2)).toBe('没发出去')

  const sent = await okay(one.chat.sendAgain(text!.msgID))
  expect(sent.localCustomData).toContain('not sent')
  await expect.poll(async () => (await okay(one.chat.findMessages([sent.msgID])))[0]!.localCustomData).toContain('not sent')
})
