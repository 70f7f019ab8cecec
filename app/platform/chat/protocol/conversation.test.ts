import { expect, test } from 'vitest'
import { pageAfterCursor } from './conversation'

test('each conversation is on exactly one page, even if several have the same orderKey', () => {
  const rows = [3, 7, 7, 7, 9, 7, 1].map((orderKey, index) => ({ orderKey, conversationID: `group_${index}/${orderKey}` }))
  const pages: number[][] = []
  const seenIDs = new Set<string>()
  let nextSeq = '0'
  do {
    const page = pageAfterCursor(rows, nextSeq, 2)
    pages.push(page.list.map(({ orderKey }) => orderKey))
    for (const { conversationID } of page.list) seenIDs.add(conversationID)
    nextSeq = page.nextSeq
  } while (nextSeq !== '0')
  expect(pages).toEqual([[9, 7], [7, 7], [7, 3], [1]])
  expect(seenIDs.size).toBe(rows.length)
})
