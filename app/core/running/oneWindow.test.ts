import { expect, test, vi } from 'vitest'
import { startBackEnd } from '../../../test/app'
import { store } from '../../platform/store'
import { wait } from '../../platform/wait'
import { becomeOnlyWindow } from './oneWindow'

const name = 'account draft report'

test('a window ignores late replies of an older window, and hands over no more input after a newer window has replaced it', async () => {
  await startBackEnd()
  becomeOnlyWindow(Promise.resolve())
  const older = new BroadcastChannel('windows')
  older.postMessage([[name, '刚才写的']])
  await expect.poll(() => store.get(name)).toBe('刚才写的')
  await store.set(name, '后来写的')
  const time = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  older.postMessage([[name, '刚才写的']])
  await wait(100)
  expect(store.get(name)).toBe('后来写的')
  time.mockRestore()
  older.close()

  store.handOver()
  void store.set(name, '再次写的')
  expect(store.unwritten()).toEqual([])
})
