import { expect, test, vi } from 'vitest'
import { AppEvent } from './events'

test('an event reaches only listeners that were added before it fired and are not removed yet', async () => {
  const event = new AppEvent<string>()
  const [listener, removedListener, lateListener] = [vi.fn(), vi.fn(), vi.fn()]
  event.on(listener)
  const removeListener = event.on(removedListener)
  event.fire('a')
  expect(listener).not.toHaveBeenCalled()
  removeListener()
  event.on(lateListener)
  await Promise.resolve()
  expect(listener).toHaveBeenCalledExactlyOnceWith('a')
  expect(removedListener).not.toHaveBeenCalled()
  expect(lateListener).not.toHaveBeenCalled()
})
