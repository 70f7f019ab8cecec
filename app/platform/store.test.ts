import { expect, test, vi } from 'vitest'
import type { store } from './store'

/** The store of another run of the app on this phone. */
const loadStore = async (run: string): Promise<typeof store> => (await import(/* @vite-ignore */ `./store?${run}`)).store

test('changes made before the store is loaded are merged into the stored values', async () => {
  const earlierStore = await loadStore('earlier')
  await earlierStore.open()
  await earlierStore.set('draft', '写好的')
  await earlierStore.set('isFirstLaunch', true)
  void earlierStore.set('draft', '写好的')
  expect(earlierStore.unwrittenChanges()).toEqual([])

  vi.spyOn(window, 'reportError').mockReturnValue() // `set` reports an error, because the store is not open yet
  const laterStore = await loadStore('later')
  void laterStore.set('isFirstLaunch', false)
  expect(laterStore.unwrittenChanges(), 'for a newer window').toEqual([])
  await laterStore.open()
  expect([laterStore.get('draft'), laterStore.get('isFirstLaunch')]).toEqual(['写好的', false])
})
