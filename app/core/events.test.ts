import { expect, test, vi } from 'vitest'
import { AppEvent } from './events'

test('an event reaches only listeners that were added before it fired and are not removed yet', async () => {
  const event = new AppEvent<string>()
  const [first, gone, late] = [vi.fn(), vi.fn(), vi.fn()]
  event.on(first)
  const stop = event.on(gone)
  event.fire('a')
  expect(first).not.toHaveBeenCalled()
  stop()
  event.on(late)
  await Promise.resolve()
  expect(first).toHaveBeenCalledExactlyOnceWith('a')
  expect(gone).not.toHaveBeenCalled()
  expect(late).not.toHaveBeenCalled()
})
