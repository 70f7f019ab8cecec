import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { debounce } from './debounce'
import { throttle } from './throttle'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('throttle still runs after an error', () => {
  const run = vi.fn().mockImplementationOnce(() => {
    throw new Error('once')
  })
  const runThrottled = throttle(run, 300)
  expect(runThrottled).toThrow('once')
  vi.advanceTimersByTime(300)
  runThrottled()
  expect(run).toHaveBeenCalledTimes(2)
})

test('throttle runs at once and after each interval, debounce only after the last call', () => {
  const runs: string[] = []
  let time = 0
  const runThrottled = throttle(() => runs.push(`throttled ${time}`), 300)
  const runDebounced = debounce((value: number) => runs.push(`debounced ${value} at ${time}`), 300)
  for (time = 0; time < 1000; time += 100) {
    if (time < 400) {
      runThrottled()
      runDebounced(time)
    }
    vi.advanceTimersByTime(100)
  }
  expect(runs).toEqual(['throttled 0', 'throttled 200', 'throttled 500', 'debounced 300 at 500'])
})
