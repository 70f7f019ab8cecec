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
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const totals: number[] = []
  lawyerClient.chat.onConversations({ totalUnreadChanged: (total) => totals.push(total) })
  const unreadBefore = await expectSuccess(lawyerClient.chat.getTotalUnreadCount())

  const responses = await Promise.all(numbers(50).map((text) => client.sendText(text, toLawyer)))

  expect(responses.map(({ code, data }) => [code, data?.status])).toEqual(Array(50).fill([0, MessageStatus.sent]))
  await expect.poll(() => lawyerClient.received).toEqual(numbers(50))
  expect(totals.at(-1)).toBe(unreadBefore + 50)
  const { list } = await expectSuccess(lawyerClient.chat.getConversationList('0', 1))
  expect(list[0]).toMatchObject({ conversationID: `c2c_${sales}`, unreadCount: 50, lastMessage: { textElem: { text: '49' } } })
})

test('a disconnect on either side neither loses nor repeats messages', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  const pendingSends: Promise<unknown>[] = []
  const sendNumbers = (from: number, until: number) => {
    for (const text of numbers(until).slice(from)) pendingSends.push(expectSuccess(client.sendText(text, toLawyer)))
  }
  sendNumbers(0, 5)
  client.connection.losesResponses = true // messages reach the service, but its responses are lost
  sendNumbers(5, 10)
  await expect.poll(() => lawyerClient.received).toHaveLength(10)
  client.connection.cut()
  sendNumbers(10, 15)
  lawyerClient.connection.cut()
  client.connection.restore()
  await Promise.all(pendingSends)
  expect(lawyerClient.received).toEqual(numbers(10))
  lawyerClient.connection.restore()

  await expect.poll(() => lawyerClient.received).toEqual(numbers(15))
  expect(await loadTexts(lawyer, client, 15)).toEqual(numbers(15))
  expect(client.sessionEvents).toEqual(['connected', 'connected'])
})

test('a slow response gets a longer timeout with each reconnect', async () => {
  const client = await startLoggedIn(service, sales)
  client.connection.heldText = '"messageList"'
  const pendingPage = client.chat.getHistoryMessageList({ userID: lawyer, count: 20, direction: 'older', source: 'cloud' })
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(Date.now() + 5_000)
  await expect.poll(() => client.sessionEvents).toHaveLength(2)
  vi.setSystemTime(Date.now() + 5_000)
  await wait(1500)
  client.connection.releaseHeld()
  await expectSuccess(pendingPage)
  expect(client.sessionEvents).toHaveLength(2)
})

test('a page of a chat arrives even if the connection is so slow that the app reconnects several times', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] })
  const client = await startLoggedIn(service, sales)
  client.connection.heldText = '"messageList"'
  const pendingPage = client.chat.getHistoryMessageList({ userID: lawyer, count: 20, direction: 'older', source: 'cloud' })
  await vi.advanceTimersByTimeAsync(20_000)
  expect(client.sessionEvents).toHaveLength(3)
  client.connection.releaseHeld()
  await expectSuccess(pendingPage)
})

test('the service ignores calls over a replaced connection, and accepts a reconnect with the id of a replaced session', async () => {
  const receivedFrames: any[] = []
  const connect = (session?: string, seen = 0) => {
    const handler = service.accept({ send: (packet) => receivedFrames.push(decodeFrame(packet)), close() {} })
    handler.received(JSON.stringify({ knock: { userID: sales, userSig: service.signatureFor(sales), session, seen } }))
    return handler
  }
  const oldConnection = connect()
  const newConnection = connect(receivedFrames[0].welcome.session)
  const encodeDraftCall = (text: string) =>
    JSON.stringify({ id: 1, call: 'setConversationDraft', values: [`c2c_${lawyer}`, text], seen: 0, settled: 1 })
  oldConnection.received(encodeDraftCall('迟到'))
  expect(service.as(sales).getConversation(`c2c_${lawyer}`).draftText).toBe('')
  newConnection.received(encodeDraftCall('准时'))
  expect(service.as(sales).getConversation(`c2c_${lawyer}`).draftText).toBe('准时')

  // The service replaces a session that it can't resume. If the response with the new id is lost, the app sends the old id again.
  for (let attempt = 0; attempt < 2; attempt++) {
    connect(receivedFrames[0].welcome.session, 99)
    expect(receivedFrames.at(-1)).toMatchObject({ welcome: { resumed: false } })
  }
})

test('a login on a second device ends the login on the first, even if the first device is offline', async () => {
  const firstClient = await startLoggedIn(service, sales)
  const secondClient = await startLoggedIn(service, sales)
  await expect.poll(() => firstClient.sessionEvents).toEqual(['connected', 'kickedOffline'])
  expect(await expectSuccess(firstClient.chat.getLoginUser())).toBe('')
  expect((await expectSuccess(firstClient.sendText('还在吗', toLawyer))).status).toBe(MessageStatus.sending)

  secondClient.connection.cut()
  const thirdClient = await startLoggedIn(service, sales)
  secondClient.connection.restore()
  await expect.poll(() => secondClient.sessionEvents).toEqual(['connected', 'kickedOffline'])
  await expectSuccess(thirdClient.sendText('在', toLawyer))
})

test('a wrong signature is refused, and renewing an expired one loses no messages', async () => {
  const [client, lawyerClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, lawyer)]
  expect(await client.chat.login(sales, service.signatureFor(lawyer))).toMatchObject({ code: ChatCode.signatureWrong })
  expect(await client.chat.login(sales, service.signatureFor(sales, 0))).toMatchObject({ code: ChatCode.signatureExpired })

  vi.useFakeTimers({ toFake: ['Date'] })
  await expectSuccess(client.chat.login(sales, service.signatureFor(sales, 1)))
  vi.setSystemTime(Date.now() + 1000)
  const pendingSend = client.sendText('续签之后', toLawyer)
  await expect.poll(() => client.sessionEvents.at(-1)).toBe('userSigExpired')
  await lawyerClient.sendText('错过了吗', { receiver: sales })
  await expectSuccess(client.chat.login(sales, service.signatureFor(sales)))
  await expectSuccess(pendingSend)
  await expect.poll(() => client.received).toEqual(['错过了吗'])
  expect(lawyerClient.received).toEqual(['续签之后'])
})

test('calls made before the first connection are kept while logins fail because of an expired signature', async () => {
  const client = await startClient(service)
  client.connection.cut()
  const expiredSignature = service.signatureFor(sales, 0)
  const connectFailed = vi.fn()
  client.chat.onSession({ connectFailed })
  void client.chat.login(sales, expiredSignature)
  await expect.poll(() => connectFailed).toHaveBeenCalled()
  const pendingCall = client.chat.getUserStatus([lawyer])
  const repeatedLogin = client.chat.login(sales, expiredSignature)
  client.connection.restore()
  expect(await repeatedLogin).toMatchObject({ code: ChatCode.signatureExpired })
  await expectSuccess(client.chat.login(sales, service.signatureFor(sales)))
  await expectSuccess(pendingCall)
})

test('while the client is paused, a login does not connect, so that the user’s other device stays logged in', async () => {
  const client = await startClient(service)
  const [connecting, accountChanged] = [vi.fn(), vi.fn()]
  client.chat.onSession({ connecting, accountChanged })
  client.chat.pause()
  const pendingLogin = client.chat.login(sales, service.signatureFor(sales))
  await expect.poll(() => accountChanged).toHaveBeenCalledWith(sales)
  await client.chat.logout()
  expect(await pendingLogin).toMatchObject({ code: ChatCode.notLoggedIn })
  expect(connecting).not.toHaveBeenCalled()
  await expectSuccess(client.chat.login(sales, service.signatureFor(sales))) // the logout has ended the pause
})

test('after switching to a shared account, only the events of that account arrive', async () => {
  const [client, agentClient] = [await startLoggedIn(service, sales), await startLoggedIn(service, agent)]
  await expectSuccess(client.chat.logout())
  await expectSuccess(client.chat.login('seat1', service.signatureFor('seat1')))
  expect(await expectSuccess(client.chat.getLoginUser())).toBe('seat1')
  await agentClient.sendText('给本人', { receiver: sales })
  await agentClient.sendText('给客服', { receiver: 'seat1' })
  await expect.poll(() => client.received).toEqual(['给客服'])
  expect(await expectSuccess(client.chat.getTotalUnreadCount())).toBe(1)
})
