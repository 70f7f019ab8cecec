import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { ChatCode, chat, endPosition, type HistoryQuery, type Message, MessageStatus, messageWith } from '../../platform/chat'
import { wait } from '../../platform/wait'
import { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'

const { sending, failed, sent, revoked } = MessageStatus
afterEach(() => void vi.restoreAllMocks())

/**
 * Creates a history, and a simulated chat service that has messages with these `seq`. While `service.isHeld` is true, each response
 * waits until the test calls its function in `held`. Messages that the service gets meanwhile are not in that response.
 */
function createHistoryWith(...seqs: number[]) {
  const service = { seqs, isHeld: false }
  const held: (() => void)[] = []
  vi.spyOn(chat, 'getHistoryMessageList').mockImplementation(async (query: HistoryQuery) => {
    const isOlder = query.direction === 'older'
    const { lastMsgSeq = isOlder ? Number.MAX_SAFE_INTEGER : 0, count } = query
    const matchingSeqs = isOlder
      ? service.seqs.filter((seq) => seq <= lastMsgSeq).reverse()
      : service.seqs.filter((seq) => seq >= lastMsgSeq)
    const messageList = matchingSeqs.slice(0, count).map((seq) => messageWith({ msgID: `${seq}`, seq: `${seq}` }))
    if (service.isHeld) await new Promise<void>((resolve) => held.push(resolve))
    return { code: ChatCode.success, desc: '', data: { messageList, isFinished: matchingSeqs.length <= count } }
  })
  const messages = new Map<string, Message>()
  const history = new History({ conversationID: 'c2c_c5003', userID: 'c5003', groupID: '' }, messages)
  const put = (msgID: string, fields: Partial<Message> = {}) => history.put(messageWith({ msgID, seq: msgID, ...fields }))
  return { history, put, service, held, messages }
}

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)
const getSeqs = ({ ids }: History) => ids.map(Number)

test('messages are in the order of the service, pending ones last, and refused ones stay where they were refused', async () => {
  const { history, put } = createHistoryWith(1)
  await history.refresh()
  const putOwn = (msgID: string, status: MessageStatus, seq = '') =>
    put(msgID, { status, seq, after: status === sending ? endPosition : undefined })
  for (const msgID of ['picture', 'text', 'refused', 'last']) putOwn(msgID, sending)
  put('2')
  expect(history.ids).toEqual(['1', '2', 'picture', 'text', 'refused', 'last'])
  putOwn('text', sent, '3')
  putOwn('refused', failed)
  put('4')
  expect(history.ids).toEqual(['1', '2', 'text', 'refused', '4', 'picture', 'last'])
  putOwn('picture', sent, '5')
  putOwn('refused', sending)
  expect(history.ids).toEqual(['1', '2', 'text', '4', 'picture', 'last', 'refused'])
})

test('a late response does not restore the messages of a cleared conversation', async () => {
  const { history, service, held } = createHistoryWith(...range(1, 40))
  await history.refresh()
  service.isHeld = true
  const olderRequest = history.loadOlder()
  history.clear()
  held[0]!()
  await olderRequest
  expect(history).toMatchObject({ ids: [], isLoaded: true, hasOlder: false, hasNewer: false })
})

test('after a chat is reopened, a late response to an earlier request does not end the loading of older messages', async () => {
  const { history, service, held } = createHistoryWith(...range(1, 60))
  await history.refresh()
  service.isHeld = true
  const earlierRequest = history.loadOlder()
  history.forget()
  const refreshing = history.refresh()
  held[1]!()
  await refreshing
  void history.loadOlder()
  held[0]!()
  await earlierRequest
  expect(history.loading).toBe('older')
})

test('messages that have arrived but are not shown yet do not appear after the conversation is cleared', async () => {
  const { peer } = createHistoryWith(3).history
  const history = chatGlobalModel.historyOf(peer)
  onTestFinished(chatGlobalModel.openChat({ conversationID: peer.conversationID, showLatest() {} }))
  for (const seq of ['1', '2', '3']) chat.events.messages.fire('new', messageWith({ msgID: seq, seq, userID: peer.userID }))
  expect(history.ids).toEqual(['1']) // the others appear later, because updates are throttled
  chatGlobalModel.clear(peer)
  await wait(150)
  expect(history.ids).toEqual(['3'])
})

test('opening a chat discards a history that was loaded while the chat was closed', async () => {
  const { peer } = createHistoryWith(1).history
  const history = chatGlobalModel.historyOf(peer)
  await history.refresh()
  onTestFinished(chatGlobalModel.openChat({ conversationID: peer.conversationID, showLatest() {} }))
  expect(history.ids).toEqual([])
})

test.each([
  { isBeingRead: false, shown: range(101, 120) },
  { isBeingRead: true, shown: range(1, 40) },
])('late responses and a message that arrives before older ones leave no gap (scrolled up: $isBeingRead)', async (testCase) => {
  const { history, put, service, held } = createHistoryWith(...range(1, 40))
  await history.refresh()
  history.scrolledUpChecks.push(
    () => !testCase.isBeingRead, // never called, because only the last function belongs to the visible page
    () => testCase.isBeingRead,
  )
  service.isHeld = true
  const requests: Promise<unknown>[] = [history.loadOlder()]
  service.seqs = range(1, 120)
  requests.push(history.refresh())
  put('120')
  expect(history.isCaughtUp).toBe(false)
  for (const release of held.reverse()) release()
  await Promise.all(requests)
  expect(getSeqs(history)).toEqual(testCase.shown)
  expect(history.hasNewer).toBe(testCase.isBeingRead)
})

test('a refresh removes messages that another device has deleted, and keeps those that arrive meanwhile', async () => {
  const { history, put, service, held } = createHistoryWith(1, 2, 3, 4)
  await history.refresh()
  put('own', { status: sending, seq: '', after: endPosition })
  service.seqs = [1, 3]
  service.isHeld = true
  const refreshing = history.refresh()
  put('own', { seq: '5' })
  put('6')
  held[0]!()
  await refreshing
  expect(history.ids).toEqual(['1', '3', 'own', '6'])
})

test('new and deleted messages are applied to all loaded parts of the history, not only to the one on screen', async () => {
  const { history, put } = createHistoryWith(...range(1, 200))
  await history.refresh()
  history.show(Number((await history.loadAround(50))!.seq))
  expect(getSeqs(history)).toEqual(range(31, 69))
  put('201')
  history.remove(['60', '190'])
  expect(history.hasNewer).toBe(true)
  expect(history.ids).not.toContain('60')
  await history.showNewest()
  expect(getSeqs(history)).toEqual(range(181, 201).filter((seq) => seq !== 190))
})

test('jumping to a message that could not be sent, and is older than all others, shows the start of the chat', async () => {
  const { history } = createHistoryWith(1, 2)
  const refused = messageWith({ msgID: 'refused', userID: 'c5003', status: failed, after: 0 })
  vi.spyOn(chat, 'findMessages').mockResolvedValue({ code: ChatCode.success, desc: '', data: [refused] })
  expect(await history.findSeq('refused')).toBe(1)
})

test('returning to the newest messages works after the last one was deleted and the connection was lost', async () => {
  const { history, put, service } = createHistoryWith(...range(1, 200))
  await history.refresh()
  history.show(Number((await history.loadAround(50))!.seq))
  service.seqs = range(1, 199)
  history.remove(['200'])
  await history.reload()
  await history.showNewest()
  put('own', { status: sending, seq: '', after: endPosition })
  expect(history.ids.slice(-2)).toEqual(['199', 'own'])
})

test('messages show at once although the service skips some `seq`, and each gap is requested only once', async () => {
  const { history, put, service } = createHistoryWith(1, 2, 3)
  await history.refresh()
  put('own', { status: sending, seq: '', after: endPosition })
  service.seqs = [1, 2, 3, 5, 8]
  put('5')
  put('own', { seq: '8' })
  expect(history.ids).toEqual(['1', '2', '3', '5', 'own'])
  expect(history.isCaughtUp).toBe(false)
  history.catchUp()
  await expect.poll(() => history.isCaughtUp).toBe(true)
  put('9')
  expect(history.isCaughtUp).toBe(true)
  expect(history.hasNewer).toBe(false)
})

test('filling a gap does not remove shown messages when more arrive meanwhile', async () => {
  const { history, put, service } = createHistoryWith(...range(1, 30))
  await history.refresh()
  service.seqs = range(1, 35)
  put('32') // the service already has three newer messages
  history.catchUp()
  await expect.poll(() => history.isCaughtUp).toBe(true)
  expect(getSeqs(history)).toEqual(range(11, 35))
})

test('a late response does not restore messages that were deleted or revoked since', async () => {
  const { history, put, service, held, messages } = createHistoryWith(1, 2, 3, 4)
  await history.refresh()
  service.isHeld = true
  const refreshing = history.refresh()
  put('2', { status: revoked })
  history.remove(['3'])
  held[0]!()
  await refreshing
  expect(history.ids).toEqual(['1', '2', '4'])
  expect(messages.get('2')?.status).toBe(revoked)
})

test('reloading a chat removes messages that were deleted while the app was offline', async () => {
  const { history, service } = createHistoryWith(...range(1, 50))
  await history.refresh()
  await history.loadOlder()
  service.seqs = service.seqs.filter((seq) => seq !== 15 && seq !== 45)
  await history.reload()
  await expect.poll(() => getSeqs(history).filter((seq) => !service.seqs.includes(seq))).toEqual([])
  expect(history.ids.length).toBeGreaterThan(37)
})

test('messages that were deleted while the app was offline are also removed from loaded parts that are not shown', async () => {
  const { history, service } = createHistoryWith(...range(1, 200))
  await history.refresh()
  await history.loadAround(100)
  service.seqs = service.seqs.filter((seq) => seq !== 90)
  await history.reload()
  while (history.hasOlder) await history.loadOlder()
  expect(getSeqs(history)).toEqual(service.seqs)
})

test('a user who reads older messages sees the newest ones after another device has cleared the chat', async () => {
  const { history, service } = createHistoryWith(...range(1, 40))
  await history.refresh()
  history.scrolledUpChecks.push(() => true)
  service.seqs = range(41, 100)
  await history.reload()
  await expect.poll(() => getSeqs(history)).toEqual(range(81, 100))
})

test('reloading a chat keeps the messages after a gap if the user is reading them', async () => {
  const { history, put, service } = createHistoryWith(...range(1, 5))
  await history.refresh()
  service.seqs = [...service.seqs, ...range(8, 50)]
  for (const seq of range(8, 50)) put(`${seq}`)
  history.scrolledUpChecks.push(() => true)
  await history.reload()
  expect(getSeqs(history)).toEqual(service.seqs)
})

test('the chat ends up with the messages of the service, whatever the order of responses', async () => {
  for (let round = 1; round <= 100; round++) {
    let seed = round
    const random = (limit: number) => {
      seed = (seed * 48271) % 2147483647
      return seed % limit
    }
    const { history, put, service, held } = createHistoryWith(...range(1, 10 + random(90)))
    service.isHeld = true
    let lastSeq = service.seqs.length
    const requests: Promise<unknown>[] = [history.refresh()]
    const jump = async (seq: number) => {
      const foundMessage = await history.loadAround(seq)
      if (foundMessage) history.show(Number(foundMessage.seq))
    }
    const actions = [
      () => {
        for (let newCount = 1 + random(8); newCount > 0; newCount--) {
          service.seqs = [...service.seqs, ++lastSeq]
          if (random(8)) put(`${lastSeq}`) // one event in eight is lost
        }
      },
      () => {
        const deletedSeq = service.seqs[random(service.seqs.length)]!
        service.seqs = service.seqs.filter((seq) => seq !== deletedSeq)
        history.remove([`${deletedSeq}`])
      },
      () => requests.push(history.loadOlder()),
      () => requests.push(history.loadNewer()),
      () => requests.push(history.refresh()),
      () => requests.push(jump(1 + random(lastSeq))),
      () => held.splice(random(held.length), 1)[0]?.(),
      () => held.pop()?.(),
    ]
    for (let step = 0; step < 60; step++) {
      actions[random(actions.length)]!()
      await Promise.resolve()
    }
    service.isHeld = false
    for (const release of held) release()
    await Promise.all(requests)
    await history.refresh()
    await history.showNewest()
    while (history.hasOlder) await history.loadOlder()
    expect(getSeqs(history), `round ${round}`).toEqual(service.seqs)
  }
})
