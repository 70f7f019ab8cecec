import { expect, test, vi } from 'vitest'
import { ChatCode, chat, type Message, MessageStatus, messageWith } from '../../platform/chat'
import { History } from './History'

const { sending, failed, sent, revoked } = MessageStatus
const open = (messages = new Map<string, Message>()) => new History({ conversationID: 'c2c_c5003', userID: 'c5003', groupID: '' }, messages)
const put = (history: History, msgID: string, fields: Partial<Message> = {}) => history.put(messageWith({ msgID, seq: msgID, ...fields }))

test('of a burst, what comes after later ones stands before them, or waits for its page', () => {
  const history = open()
  put(history, '7')
  history.hasOlder = true
  for (const seq of ['8', '11', '9', '6', '12', '10']) put(history, seq)
  put(history, 'own', { status: sending, seq: '' })
  put(history, 'own', { seq: '2' }) // it had arrived long ago, and only the answer was lost
  expect(history.ids).toEqual(['7', '8', '9', '10', '11', '12'])
})

function page(...seqs: string[]) {
  const messageList = seqs.map((seq) => messageWith({ msgID: seq, seq }))
  return { code: ChatCode.success, desc: '', data: { messageList, isFinished: false } }
}

test('what another phone has deleted goes with the next look, and what comes meanwhile stays', async () => {
  const coming = Promise.withResolvers<ReturnType<typeof page>>()
  vi.spyOn(chat, 'getHistoryMessageList')
    .mockResolvedValueOnce(page('4', '3', '2', '1'))
    .mockReturnValueOnce(coming.promise)
  const history = open()
  await history.showKnown()
  put(history, 'own', { status: sending, seq: '' })
  const refreshing = history.refresh()
  put(history, 'own', { status: sent, seq: '5' })
  put(history, '6')
  coming.resolve(page('3', '1'))
  await refreshing
  expect(history.ids).toEqual(['1', '3', 'own', '6'])
  vi.restoreAllMocks()
})

test.each([
  { isBeingRead: false, shown: ['61', '62'] },
  { isBeingRead: true, shown: ['3', '4'] },
])('what arrives while the newest page is asked for does not join it to what was there', async ({ isBeingRead, shown }) => {
  const coming = Promise.withResolvers<ReturnType<typeof page>>()
  vi.spyOn(chat, 'getHistoryMessageList').mockResolvedValueOnce(page('4', '3')).mockReturnValueOnce(coming.promise)
  const history = open()
  await history.showKnown()
  const refreshing = history.refresh(isBeingRead)
  for (const seq of ['60', '61', '62']) put(history, seq)
  coming.resolve(page('62', '61'))
  await refreshing
  expect(history.ids).toEqual(shown)
  expect(history.hasNewer).toBe(isBeingRead)
  vi.restoreAllMocks()
})

test('a page that comes after a jump has no place any more', async () => {
  const late = Promise.withResolvers<ReturnType<typeof page>>()
  vi.spyOn(chat, 'getHistoryMessageList')
    .mockReturnValueOnce(late.promise)
    .mockResolvedValueOnce(page('12', '11'))
    .mockResolvedValueOnce(page('13', '14'))
  const history = open()
  put(history, '80')
  history.hasOlder = true
  const loading = history.loadOlder()
  await history.loadAround(12)
  late.resolve(page('79', '78'))
  await loading
  expect(history.ids).toEqual(['11', '12', '13', '14'])
  vi.restoreAllMocks()
})

test('a page that comes after much newer messages have taken the place of what this phone knew has none there', async () => {
  const late = Promise.withResolvers<ReturnType<typeof page>>()
  vi.spyOn(chat, 'getHistoryMessageList')
    .mockResolvedValueOnce(page('4', '3'))
    .mockReturnValueOnce(late.promise)
    .mockResolvedValueOnce(page('80', '79'))
  const history = open()
  await history.showKnown()
  const loading = history.loadOlder()
  await history.refresh()
  const oldest = page('2', '1')
  late.resolve({ ...oldest, data: { ...oldest.data, isFinished: true } })
  await loading
  expect(history.ids).toEqual(['79', '80'])
  expect(history.hasOlder).toBe(true)
  vi.restoreAllMocks()
})

test('what is taken back or deleted during a jump is so when it has come', async () => {
  const newer = Promise.withResolvers<ReturnType<typeof page>>()
  const ask = vi
    .spyOn(chat, 'getHistoryMessageList')
    .mockResolvedValueOnce(page('13', '12', '11'))
    .mockReturnValueOnce(newer.promise)
  const messages = new Map<string, Message>()
  const history = open(messages)
  const jumping = history.loadAround(13)
  await expect.poll(() => ask).toHaveBeenCalledTimes(2)
  messages.set('12', { ...messages.get('12')!, status: revoked })
  history.remove(['11'])
  newer.resolve(page('14'))
  await jumping
  expect(history.ids.map((id) => messages.get(id)!.status)).toEqual([revoked, sent, sent])
  vi.restoreAllMocks()
})

test('a look at the newest messages during a jump takes nothing from it', async () => {
  const newer = Promise.withResolvers<ReturnType<typeof page>>()
  vi.spyOn(chat, 'getHistoryMessageList')
    .mockResolvedValueOnce(page('13', '12'))
    .mockResolvedValueOnce(page('12', '11'))
    .mockReturnValueOnce(newer.promise)
    .mockResolvedValueOnce(page('40', '39'))
  const history = open()
  await history.showKnown()
  const jumping = history.loadAround(12)
  await expect.poll(() => chat.getHistoryMessageList).toHaveBeenCalledTimes(3)
  await history.refresh()
  newer.resolve(page('13', '14'))
  await jumping
  expect(history.ids).toEqual(['11', '12', '13', '14'])
  vi.restoreAllMocks()
})

test('the order is that of the service; what is on its way stands at the end, and what was refused where it was then', () => {
  const history = open()
  const own = (msgID: string, status: MessageStatus, seq = '') => put(history, msgID, { status, seq })
  put(history, '1')
  for (const msgID of ['picture', 'text', 'refused', 'last']) own(msgID, sending)
  put(history, '2')
  expect(history.ids).toEqual(['1', '2', 'picture', 'text', 'refused', 'last'])
  own('text', sent, '3')
  own('refused', failed)
  put(history, '4')
  expect(history.ids).toEqual(['1', '2', 'text', 'refused', '4', 'picture', 'last'])
  own('picture', sent, '5')
  own('refused', sending)
  expect(history.ids).toEqual(['1', '2', 'text', '4', 'picture', 'last', 'refused'])
})
