import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { behindAll, ChatCode, chat, type HistoryQuery, type Message, MessageStatus, messageWith } from '../../platform/chat'
import { wait } from '../../platform/wait'
import { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'

const { sending, failed, sent, revoked } = MessageStatus
afterEach(() => void vi.restoreAllMocks())

/** The service has messages with these numbers. Its answers wait until they are let go, each in the state of then. */
function openWith(...seqs: number[]) {
  const service = { seqs, isHeld: false }
  const held: (() => void)[] = []
  vi.spyOn(chat, 'getHistoryMessageList').mockImplementation(async (query: HistoryQuery) => {
    const isOlder = query.direction === 'older'
    const { lastMsgSeq = isOlder ? Number.MAX_SAFE_INTEGER : 0, count } = query
    const there = isOlder ? service.seqs.filter((seq) => seq <= lastMsgSeq).reverse() : service.seqs.filter((seq) => seq >= lastMsgSeq)
    const messageList = there.slice(0, count).map((seq) => messageWith({ msgID: `${seq}`, seq: `${seq}` }))
    if (service.isHeld) await new Promise<void>((resolve) => held.push(resolve))
    return { code: ChatCode.success, desc: '', data: { messageList, isFinished: there.length <= count } }
  })
  const messages = new Map<string, Message>()
  const history = new History({ conversationID: 'c2c_c5003', userID: 'c5003', groupID: '' }, messages)
  const put = (msgID: string, fields: Partial<Message> = {}) => history.put(messageWith({ msgID, seq: msgID, ...fields }))
  return { history, put, service, held, messages }
}

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)
const numbers = ({ ids }: History) => ids.map(Number)

test('the order is that of the service; what is on its way stands at the end, and what was refused where it was then', async () => {
  const { history, put } = openWith(1)
  await history.refresh()
  const own = (msgID: string, status: MessageStatus, seq = '') =>
    put(msgID, { status, seq, after: status === sending ? behindAll : undefined })
  for (const msgID of ['picture', 'text', 'refused', 'last']) own(msgID, sending)
  put('2')
  expect(history.ids).toEqual(['1', '2', 'picture', 'text', 'refused', 'last'])
  own('text', sent, '3')
  own('refused', failed)
  put('4')
  expect(history.ids).toEqual(['1', '2', 'text', 'refused', '4', 'picture', 'last'])
  own('picture', sent, '5')
  own('refused', sending)
  expect(history.ids).toEqual(['1', '2', 'text', '4', 'picture', 'last', 'refused'])
})

test('what was asked for before a conversation was emptied does not come back', async () => {
  const { history, service, held } = openWith(...range(1, 40))
  await history.refresh()
  service.isHeld = true
  const older = history.loadOlder()
  history.clear()
  held[0]!()
  await older
  expect(history).toMatchObject({ ids: [], isLoaded: true, hasOlder: false, hasNewer: false })
})

test('a conversation that was emptied shows what the service has since, and nothing that came just before', async () => {
  const { peer } = openWith(3).history
  const history = chatGlobalModel.historyOf(peer)
  onTestFinished(chatGlobalModel.openChat({ conversationID: peer.conversationID, showLatest() {} }))
  for (const seq of ['1', '2', '3']) chat.events.messages.fire('new', messageWith({ msgID: seq, seq, userID: peer.userID }))
  expect(history.ids).toEqual(['1']) // the others show in a moment
  chatGlobalModel.clear(peer)
  await wait(150)
  expect(history.ids).toEqual(['3'])
})

test('a chat does not open with what came after it was last closed', async () => {
  const { peer } = openWith(1).history
  const history = chatGlobalModel.historyOf(peer)
  await history.refresh()
  onTestFinished(chatGlobalModel.openChat({ conversationID: peer.conversationID, showLatest() {} }))
  expect(history.ids).toEqual([])
})

test.each([
  { isBeingRead: false, shown: range(101, 120) },
  { isBeingRead: true, shown: range(1, 40) },
])('answers leave no hole, in whatever order they come, nor does a message that comes without those before it', async (given) => {
  const { history, put, service, held } = openWith(...range(1, 40))
  await history.refresh()
  history.readers.push(
    () => !given.isBeingRead, // on a page below
    () => given.isBeingRead,
  )
  service.isHeld = true
  const asked: Promise<unknown>[] = [history.loadOlder()]
  service.seqs = range(1, 120)
  asked.push(history.refresh())
  put('120')
  expect(history.isCaughtUp).toBe(false)
  for (const letGo of held.reverse()) letGo()
  await Promise.all(asked)
  expect(numbers(history)).toEqual(given.shown)
  expect(history.hasNewer).toBe(given.isBeingRead)
})

test('what another phone has deleted goes with the next look, and what comes meanwhile stays', async () => {
  const { history, put, service, held } = openWith(1, 2, 3, 4)
  await history.refresh()
  put('own', { status: sending, seq: '', after: behindAll })
  service.seqs = [1, 3]
  service.isHeld = true
  const refreshing = history.refresh()
  put('own', { seq: '5' })
  put('6')
  held[0]!()
  await refreshing
  expect(history.ids).toEqual(['1', '3', 'own', '6'])
})

test('the past and the present are both there, and what comes and goes does so in both', async () => {
  const { history, put } = openWith(...range(1, 200))
  await history.refresh()
  history.show(Number((await history.loadAround(50))!.seq))
  expect(numbers(history)).toEqual(range(31, 69))
  put('201')
  history.remove(['60', '190'])
  expect(history.hasNewer).toBe(true)
  expect(history.ids).not.toContain('60')
  await history.showNewest()
  expect(numbers(history)).toEqual(range(181, 201).filter((seq) => seq !== 190))
})

test('what was refused before anything else was said is looked for at the first message', async () => {
  const { history } = openWith(1, 2)
  const refused = messageWith({ msgID: 'refused', userID: 'c5003', status: failed, after: 0 })
  vi.spyOn(chat, 'findMessages').mockResolvedValue({ code: ChatCode.success, desc: '', data: [refused] })
  expect(await history.placeOf('refused')).toBe(1)
})

test('the way back from the past leads to the newest also where that was deleted, and a break came after', async () => {
  const { history, put, service } = openWith(...range(1, 200))
  await history.refresh()
  history.show(Number((await history.loadAround(50))!.seq))
  service.seqs = range(1, 199)
  history.remove(['200'])
  await history.renew()
  await history.showNewest()
  put('own', { status: sending, seq: '', after: behindAll })
  expect(history.ids.slice(-2)).toEqual(['199', 'own'])
})

test('where the service has left numbers out, what comes and what is written shows at once, and each gap is asked about once', async () => {
  const { history, put, service } = openWith(1, 2, 3)
  await history.refresh()
  put('own', { status: sending, seq: '', after: behindAll })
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

test('what comes while a gap is being filled takes nothing away from what is shown', async () => {
  const { history, put, service } = openWith(...range(1, 30))
  await history.refresh()
  service.seqs = range(1, 35)
  put('32') // by now the service has three more
  history.catchUp()
  await expect.poll(() => history.isCaughtUp).toBe(true)
  expect(numbers(history)).toEqual(range(11, 35))
})

test('an older answer brings back nothing that was deleted or taken back since', async () => {
  const { history, put, service, held, messages } = openWith(1, 2, 3, 4)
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

test('what has gone unheard goes from all that is shown once the chat is read again', async () => {
  const { history, service } = openWith(...range(1, 50))
  await history.refresh()
  await history.loadOlder()
  service.seqs = service.seqs.filter((seq) => seq !== 15 && seq !== 45)
  await history.renew()
  await expect.poll(() => numbers(history).filter((seq) => !service.seqs.includes(seq))).toEqual([])
  expect(history.ids.length).toBeGreaterThan(37)
})

test('what has gone unheard further up, where the user has been, is not there either when the user comes back', async () => {
  const { history, service } = openWith(...range(1, 200))
  await history.refresh()
  await history.loadAround(100)
  service.seqs = service.seqs.filter((seq) => seq !== 90)
  await history.renew()
  while (history.hasOlder) await history.loadOlder()
  expect(numbers(history)).toEqual(service.seqs)
})

test('whoever reads further up while another phone empties the chat sees what has come since', async () => {
  const { history, service } = openWith(...range(1, 40))
  await history.refresh()
  history.readers.push(() => true)
  service.seqs = range(41, 100)
  await history.renew()
  await expect.poll(() => numbers(history)).toEqual(range(81, 100))
})

test('whoever reads what came behind a gap goes on there when the chat is read again', async () => {
  const { history, put, service } = openWith(...range(1, 5))
  await history.refresh()
  service.seqs = [...service.seqs, ...range(8, 50)]
  for (const seq of range(8, 50)) put(`${seq}`)
  history.readers.push(() => true)
  await history.renew()
  expect(numbers(history)).toEqual(service.seqs)
})

test('in whatever order answers come, the chat ends with what the service has', async () => {
  for (let round = 1; round <= 100; round++) {
    let state = round
    const random = (below: number) => {
      state = (state * 48271) % 2147483647
      return state % below
    }
    const { history, put, service, held } = openWith(...range(1, 10 + random(90)))
    service.isHeld = true
    let last = service.seqs.length
    const asked: Promise<unknown>[] = [history.refresh()]
    const jump = async (seq: number) => {
      const found = await history.loadAround(seq)
      if (found) history.show(Number(found.seq))
    }
    const acts = [
      () => {
        for (let more = 1 + random(8); more > 0; more--) {
          service.seqs = [...service.seqs, ++last]
          if (random(8)) put(`${last}`) // else it is not told
        }
      },
      () => {
        const gone = service.seqs[random(service.seqs.length)]!
        service.seqs = service.seqs.filter((seq) => seq !== gone)
        history.remove([`${gone}`])
      },
      () => asked.push(history.loadOlder()),
      () => asked.push(history.loadNewer()),
      () => asked.push(history.refresh()),
      () => asked.push(jump(1 + random(last))),
      () => held.splice(random(held.length), 1)[0]?.(),
      () => held.pop()?.(),
    ]
    for (let step = 0; step < 60; step++) {
      acts[random(acts.length)]!()
      await Promise.resolve()
    }
    service.isHeld = false
    for (const letGo of held) letGo()
    await Promise.all(asked)
    await history.refresh()
    await history.showNewest()
    while (history.hasOlder) await history.loadOlder()
    expect(numbers(history), `round ${round}`).toEqual(service.seqs)
  }
})
