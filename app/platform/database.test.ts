import { expect, onTestFinished, test, vi } from 'vitest'
import { openDatabase } from './database'
import { startIdleTimeout, wait } from './wait'

test.each([0, 4800])('opens the database even if the device falls asleep %i ms after the start', async (awakeMs) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const request = { result: {} } as IDBOpenDBRequest
  vi.spyOn(indexedDB, 'open').mockReturnValue(request)
  const pendingDatabase = openDatabase('store', [], () => {})
  vi.advanceTimersByTime(awakeMs)
  vi.setSystemTime(Date.now() + 60_000)
  vi.advanceTimersByTime(5000) // the overdue timer runs before the database responds
  request.onsuccess!(new Event('success'))
  expect(await pendingDatabase).toBe(request.result)
})

test('after the device has slept, events that arrived meanwhile are handled before the timeout', async () => {
  const onTimeout = vi.fn()
  const { stop } = startIdleTimeout(600, onTimeout)
  for (const wakesAt = Date.now() + 700; Date.now() < wakesAt; );
  setTimeout(stop, 50)
  await wait(600)
  expect(onTimeout).not.toHaveBeenCalled()
})
