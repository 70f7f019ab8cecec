import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ChatService } from '../../../stand-in/chat/service'
import { expectSuccess, loadTexts, startClient, startLoggedIn, startService } from '../../../stand-in/chat/testClients'
import { wait } from '../wait'
import { ChatCode, decodeFrame, MessageStatus } from '.'

const [sales, agent, lawyer] = ['u1001', 'u1002', 'u1004']
const toLawyer = { receiver: lawyer }
const numbers = (count: number) => Array.from({ length: count }, (_, index) => `${index}`)
let service: ChatService

beforeEach(async () => {
  service = await startService()
})
afterEach(() => void vi.useRealTimers())

test('messages arrive once and in order, and update the conversation list', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const totals: number[] = []
  other.chat.onConversations({ totalUnreadChanged: (total) => totals.push(total) })
  const before = await expectSuccess(other.chat.getTotalUnreadCount())

  const answers = await Promise.all(numbers(50).map((text) => one.sendText(text, toLawyer)))

  expect(answers.map(({ code, data }) => [code, data?.status])).toEqual(Array(50).fill([0, MessageStatus.sent]))
  await expect.poll(() => other.received).toEqual(numbers(50))
  expect(totals.at(-1)).toBe(before + 50)
  const { list } = await expectSuccess(other.chat.getConversationList('0', 1))
  expect(list[0]).toMatchObject({ conversationID: `c2c_${sales}`, unreadCount: 50, lastMessage: { textElem: { text: '49' } } })
})

test('a disconnect on either side neither loses nor repeats messages', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const sent: Promise<unknown>[] = []
  const say = (from: number, until: number) => {
    for (const text of numbers(until).slice(from)) sent.push(expectSuccess(one.sendText(text, toLawyer)))
  }
  say(0, 5)
  one.connection.losesResponses = true // messages reach the service, but its responses are lost
  say(5, 10)
  await expect.poll(() => other.received).toHaveLength(10)
  one.connection.cut()
  say(10, 15)
  other.connection.cut()
  one.connection.restore()
  await Promise.all(sent)
  expect(other.received).toEqual(numbers(10))
  other.connection.restore()

  await expect.poll(() => other.received).toEqual(numbers(15))
  expect(await loadTexts(lawyer, one, 15)).toEqual(numbers(15))
  expect(one.sessionEvents).toEqual(['connected', 'connected'])
})

test('a slow response gets a longer timeout with each reconnect', async () => {
  const one = await startLoggedIn(service, sales)
  one.connection.heldText = '"messageList"'
  const page = one.chat.getHistoryMessageList({ userID: lawyer, count: 20, direction: 'older', source: 'cloud' })
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(Date.now() + 5_000)
  await expect.poll(() => one.sessionEvents).toHaveLength(2)
  vi.setSystemTime(Date.now() + 5_000)
  await wait(1500)
  one.connection.releaseHeld()
  await expectSuccess(page)
  expect(one.sessionEvents).toHaveLength(2)
})

test('calls from a replaced connection are ignored, and a lost welcome does not prevent reconnecting', async () => {
  const answers: any[] = []
  const connect = (session?: string, seen = 0) => {
    const handler = service.accept({ send: (packet) => answers.push(decodeFrame(packet)), close() {} })
    handler.received(JSON.stringify({ knock: { userID: sales, userSig: service.signatureFor(sales), session, seen } }))
    return handler
  }
  const old = connect()
  const present = connect(answers[0].welcome.session)
  const write = (text: string) =>
    JSON.stringify({ id: 1, call: 'setConversationDraft', values: [`c2c_${lawyer}`, text], seen: 0, settled: 1 })
  old.received(write('迟到'))
  expect(service.as(sales).getConversation(`c2c_${lawyer}`).draftText).toBe('')
  present.received(write('准时'))
  expect(service.as(sales).getConversation(`c2c_${lawyer}`).draftText).toBe('准时')

  // If a session can't be resumed, a new one replaces it. Until its welcome arrives, the app reconnects with the old id.
  for (let attempt = 0; attempt < 2; attempt++) {
    connect(answers[0].welcome.session, 99)
    expect(answers.at(-1)).toMatchObject({ welcome: { resumed: false } })
  }
})

test('a second login ends the first one, even if that is offline at the time', async () => {
  const first = await startLoggedIn(service, sales)
  const second = await startLoggedIn(service, sales)
  await expect.poll(() => first.sessionEvents).toEqual(['connected', 'kickedOffline'])
  expect(await expectSuccess(first.chat.getLoginUser())).toBe('')
  expect((await expectSuccess(first.sendText('还在吗', toLawyer))).status).toBe(MessageStatus.sending)

  second.connection.cut()
  const third = await startLoggedIn(service, sales)
  second.connection.restore()
  await expect.poll(() => second.sessionEvents).toEqual(['connected', 'kickedOffline'])
  await expectSuccess(third.sendText('在', toLawyer))
})

test('a wrong signature is refused, and renewing an expired one loses no messages', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  expect(await one.chat.login(sales, service.signatureFor(lawyer))).toMatchObject({ code: ChatCode.signatureWrong })
  expect(await one.chat.login(sales, service.signatureFor(sales, 0))).toMatchObject({ code: ChatCode.signatureExpired })

  vi.useFakeTimers({ toFake: ['Date'] })
  await expectSuccess(one.chat.login(sales, service.signatureFor(sales, 1)))
  vi.setSystemTime(Date.now() + 1000)
  const waiting = one.sendText('续签之后', toLawyer)
  await expect.poll(() => one.sessionEvents.at(-1)).toBe('userSigExpired')
  await other.sendText('错过了吗', { receiver: sales })
  await expectSuccess(one.chat.login(sales, service.signatureFor(sales)))
  await expectSuccess(waiting)
  await expect.poll(() => one.received).toEqual(['错过了吗'])
  expect(other.received).toEqual(['续签之后'])
})

test('calls made before the first connection survive repeated logins, and a signature that has expired', async () => {
  const one = await startClient(service)
  one.connection.cut()
  const expired = service.signatureFor(sales, 0)
  const connectFailed = vi.fn()
  one.chat.onSession({ connectFailed })
  void one.chat.login(sales, expired)
  await expect.poll(() => connectFailed).toHaveBeenCalled()
  const call = one.chat.getUserStatus([lawyer])
  const repeated = one.chat.login(sales, expired)
  one.connection.restore()
  expect(await repeated).toMatchObject({ code: ChatCode.signatureExpired })
  await expectSuccess(one.chat.login(sales, service.signatureFor(sales)))
  await expectSuccess(call)
})

test('a login while paused does not connect, so that the other device stays logged in', async () => {
  const one = await startClient(service)
  const [connecting, accountChanged] = [vi.fn(), vi.fn()]
  one.chat.onSession({ connecting, accountChanged })
  one.chat.pause()
  const login = one.chat.login(sales, service.signatureFor(sales))
  await expect.poll(() => accountChanged).toHaveBeenCalledWith(sales)
  await one.chat.logout()
  expect(await login).toMatchObject({ code: ChatCode.notLoggedIn })
  expect(connecting).not.toHaveBeenCalled()
  await expectSuccess(one.chat.login(sales, service.signatureFor(sales))) // the logout has ended the pause
})

test('after switching to a shared account, only the events of that account arrive', async () => {
  const [one, other] = [await startLoggedIn(service, sales), await startLoggedIn(service, agent)]
  await expectSuccess(one.chat.logout())
  await expectSuccess(one.chat.login('seat1', service.signatureFor('seat1')))
  expect(await expectSuccess(one.chat.getLoginUser())).toBe('seat1')
  await other.sendText('给本人', { receiver: sales })
  await other.sendText('给客服', { receiver: 'seat1' })
  await expect.poll(() => one.received).toEqual(['给客服'])
  expect(await expectSuccess(one.chat.getTotalUnreadCount())).toBe(1)
})
