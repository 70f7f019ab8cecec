import { expect, test, vi } from 'vitest'
import { startBackEnd, toldTexts } from '../test/app'
import { StorageManager } from './core/account/StorageManager'
import { AgreePrivacy } from './core/events'
import { navigator } from './core/pages/navigator'
import { device } from './platform/device'
import { getui } from './platform/getui'
import { wait } from './platform/wait'
import { start } from './start'

test('what identifies the phone waits for the privacy agreement, and begins once', async () => {
  await startBackEnd({ user: null })
  const [identified, registered] = [vi.spyOn(device, 'register'), vi.spyOn(getui, 'start')]
  await start(() => {})
  expect(navigator.openRouteNames).toEqual(['/login'])
  expect(identified).not.toHaveBeenCalled()

  AgreePrivacy.fire('agree')
  await expect.poll(() => registered.mock.calls).toHaveLength(1)
  expect(StorageManager).toMatchObject({ agreePrivacy: true, deviceInfoEntity: { imei: expect.any(String) } })
  AgreePrivacy.fire('agree')
  await wait(100)
  expect(identified).toHaveBeenCalledOnce()
  expect(registered).toHaveBeenCalledOnce()
})

test('on a phone that keeps nothing the app starts all the same, and says so once', async () => {
  await startBackEnd({ user: null })
  const full = () => {
    throw new DOMException('', 'QuotaExceededError')
  }
  vi.spyOn(window, 'reportError').mockReturnValue()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(full)
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(full)
  await start(() => {})
  expect(navigator.openRouteNames.at(-1)).toBe('/login')
  await StorageManager.setCustomUuid('one')
  await StorageManager.setCustomUuid('two')
  expect(toldTexts()).toEqual(['手机存储已满或不可用，未提交的内容可能无法保留'])
  vi.restoreAllMocks()
})
