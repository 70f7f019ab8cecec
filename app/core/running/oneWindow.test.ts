import { expect, test, vi } from 'vitest'
import { startBackEnd } from '../../../test/app'
import { store } from '../../platform/store'
import { wait } from '../../platform/wait'
import { becomeOnlyWindow } from './oneWindow'

const draftKey = 'account draft report'

test('a window ignores late replies of an older window, and hands over its unsaved input only once', async () => {
  await startBackEnd()
  becomeOnlyWindow(Promise.resolve())
  const olderWindow = new BroadcastChannel('windows')
  olderWindow.postMessage([[draftKey, '刚才写的']])
  await expect.poll(() => store.get(draftKey)).toBe('刚才写的')
  await store.set(draftKey, '后来写的')
  const nowSpy = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  olderWindow.postMessage([[draftKey, '刚才写的']])
  await wait(100)
  expect(store.get(draftKey)).toBe('后来写的')
  nowSpy.mockRestore()
  olderWindow.close()

  store.handOver()
  void store.set(draftKey, '再次写的')
  expect(store.unwrittenChanges()).toEqual([])
})
