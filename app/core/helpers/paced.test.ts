import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { debounce } from './debounce'
import { paced } from './paced'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('what goes wrong once runs again', () => {
  const run = vi.fn().mockImplementationOnce(() => {
    throw new Error('once')
  })
  const often = paced(run, 300)
  expect(often).toThrow('once')
  vi.advanceTimersByTime(300)
  often()
  expect(run).toHaveBeenCalledTimes(2)
})

test('a burst runs at once and at the end of each pause, or only after its end', () => {
  const heard: string[] = []
  let time = 0
  const often = paced(() => heard.push(`paced ${time}`), 300)
  const once = debounce((value: number) => heard.push(`debounced ${value} at ${time}`), 300)
  for (time = 0; time < 1000; time += 100) {
    if (time < 400) {
      often()
      once(time)
    }
    vi.advanceTimersByTime(100)
  }
  expect(heard).toEqual(['paced 0', 'paced 200', 'paced 500', 'debounced 300 at 500'])
})
