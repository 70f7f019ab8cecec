import { autorun } from 'mobx'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { getTimeForMessage, getTimeStringForChat } from './timeTexts'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 5, 0, 10) })) // a Thursday
afterEach(() => void vi.useRealTimers())

test.each([
  [new Date(2026, 2, 5, 0, 9), '00:09', '现在'],
  [new Date(2026, 2, 5, 0, 30), '00:30', '现在'], // the phone's clock is behind
  [new Date(2026, 2, 4, 23, 50), '昨天 23:50', '昨天'],
  [new Date(2026, 2, 4, 0, 1), '昨天 00:01', '昨天'],
  [new Date(2026, 2, 3, 23, 59), '星期二 23:59', '前天'],
  [new Date(2026, 1, 27, 8, 0), '星期五 08:00', '星期五'],
  [new Date(2026, 1, 26, 23, 0), '02-26 23:00', '02/26'],
  [new Date(2025, 11, 31, 9, 5), '2025-12-31 09:05', '2025/12/31'],
])('shows %s as "%s" above a message and as "%s" in the conversation list', (time, above, inList) => {
  const seconds = time.getTime() / 1000
  expect(getTimeForMessage(seconds)).toBe(above)
  expect(getTimeStringForChat(seconds)).toBe(inList)
})

test('the conversation list shows the last hour in minutes, and earlier times of today as a time', () => {
  vi.setSystemTime(new Date(2026, 2, 5, 11, 0))
  const texts = [10.25, 10, 9.0834].map((hour) => getTimeStringForChat(new Date(2026, 2, 5).getTime() / 1000 + hour * 3600))
  expect(texts).toEqual(['45 分钟前', '10:00', '9:05'])
  expect(getTimeStringForChat(0)).toBe('')
})

test('a shown time is updated as it gets older', () => {
  const sentAt = Date.now() / 1000
  let shownTime = ''
  onTestFinished(
    autorun(() => {
      shownTime = getTimeStringForChat(sentAt)
    }),
  )
  vi.advanceTimersByTime(180_000)
  expect(shownTime).toBe('3 分钟前')
})
