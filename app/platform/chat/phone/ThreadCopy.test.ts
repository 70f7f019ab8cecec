import { expect, test } from 'vitest'
import { messageWith } from '../protocol/message'
import type { HistoryQuery } from '../protocol/serviceCalls'
import { ThreadCopy } from './ThreadCopy'

const createMessage = (seq: number) => messageWith({ seq: String(seq), msgID: `m${seq}` })
const range = (from: number, to: number) =>
  Array.from({ length: Math.abs(to - from) + 1 }, (_, index) => from + (to > from ? index : -index))
const olderQuery = (from?: number, count = 100): HistoryQuery => ({
  direction: 'older',
  source: 'local',
  count,
  lastMsgSeq: from ? from - 1 : undefined,
})
const newerQuery = (from: number): HistoryQuery => ({ ...olderQuery(), direction: 'newer', lastMsgSeq: from })

/** The `seq` of each message on the stored page, and `isFinished`. */
function storedPage(thread: ThreadCopy, query = olderQuery()) {
  const page = thread.page(query)
  return page && [page.messageList.map(({ seq }) => Number(seq)), page.isFinished]
}

test('a stored page ends at a gap until the missing messages have arrived', () => {
  const thread = new ThreadCopy()
  const storePage = (from: number, to: number, query: HistoryQuery, isFinished = false) =>
    thread.storePage({ messageList: range(from, to).map(createMessage), isFinished }, query, thread.newest)

  storePage(30, 21, olderQuery())
  thread.store(createMessage(33)) // messages 31 and 32 were missed
  expect(storedPage(thread)).toEqual([[33], false])
  expect(storedPage(thread, newerQuery(31))).toBeNull()
  thread.store(createMessage(32))
  thread.store(createMessage(31))
  expect(storedPage(thread)).toEqual([range(33, 21), false])
  expect(storedPage(thread, olderQuery(21))).toBeNull()

  storePage(18, 1, olderQuery(21), true) // messages 19 and 20 are deleted
  expect(storedPage(thread, olderQuery(22, 3))).toEqual([[21, 18, 17], false])
  expect(storedPage(thread)).toEqual([[...range(33, 21), ...range(18, 1)], true])
  thread.remove(['m18'])
  expect(storedPage(thread, olderQuery(21, 1))).toEqual([[17], false])
  expect(storedPage(thread, newerQuery(18))).toEqual([range(21, 33), true])

  // Message 34 arrives while a page is loading. Messages 24 and 26 to 33 are deleted, so the page does not contain them.
  thread.store(createMessage(34))
  thread.storePage({ messageList: [25, 23, 22].map(createMessage), isFinished: false }, olderQuery(), 33)
  expect(storedPage(thread)).toEqual([[34, 25, 23, 22, 21, ...range(17, 1)], true])
  for (const seq of range(26, 200)) thread.store(createMessage(seq))
  expect(storedPage(thread, olderQuery(undefined, 500))).toEqual([range(200, 101), false])
})
