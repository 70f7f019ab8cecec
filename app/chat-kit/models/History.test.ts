import { expect, test, vi } from 'vitest'
import { ChatCode, chat, type Message, MessageStatus, messageWith } from '../../platform/chat'
import { History } from './History'

const { sending, failed, sent } = MessageStatus
const open = () => new History({ conversationID: 'c2c_c5003', userID: 'c5003', groupID: '' }, new Map())
const put = (history: History, msgID: string, fields: Partial<Message> = {}) => history.put(messageWith({ msgID, seq: msgID, ...fields }))

test('of a burst, what comes after later ones stands before them, or waits for its page', () => {
  const history = open()
  put(history, '7')
  history.hasOlder = true
  for (const seq of ['8', '11', '9', '6', '12', '10']) put(history, seq)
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
