import { expect, onTestFinished, test, vi } from 'vitest'
import { openDatabase } from './database'

test('a phone that falls asleep at the start has not refused the database', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const request = { result: {} } as IDBOpenDBRequest
  vi.spyOn(indexedDB, 'open').mockReturnValue(request)
  const opening = openDatabase('store', [], () => {})
  vi.setSystemTime(Date.now() + 60_000)
  vi.advanceTimersByTime(5000) // overdue, it runs before the answer is heard
  request.onsuccess!(new Event('success'))
  expect(await opening).toBe(request.result)
})
