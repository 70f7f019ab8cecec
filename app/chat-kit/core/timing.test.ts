import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { debounce, throttle } from './timing'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('of a burst, the first values or the last', () => {
  const heard: string[] = []
  const first = throttle((value: string) => heard.push(`first ${value}`), 300)
  const last = debounce((value: string) => heard.push(`last ${value}`), 300)
  for (const [value, wait] of [
    ['a', 100],
    ['b', 300],
    ['c', 300],
  ] as const) {
    first(value)
    last(value)
    vi.advanceTimersByTime(wait)
  }
  expect(heard).toEqual(['first a', 'last b', 'first c', 'last c'])
})
