import { expect, test, vi } from 'vitest'
import type { store } from './store'

/** The store of another run of the app on this phone. */
const storeOf = async (run: string): Promise<typeof store> => (await import(/* @vite-ignore */ `./store?${run}`)).store

test('changes made before the store is loaded are merged into the stored values', async () => {
  const earlier = await storeOf('earlier')
  await earlier.open()
  await earlier.set('draft', '写好的')
  await earlier.set('isFirstLaunch', true)
  void earlier.set('draft', '写好的')
  expect(earlier.unwritten()).toEqual([])

  vi.spyOn(window, 'reportError').mockReturnValue() // `set` reports an error, because the store is not open yet
  const later = await storeOf('later')
  void later.set('isFirstLaunch', false)
  expect(later.unwritten(), 'for a newer window').toEqual([])
  await later.open()
  expect([later.get('draft'), later.get('isFirstLaunch')]).toEqual(['写好的', false])
})
