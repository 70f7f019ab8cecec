import { expect, test, vi } from 'vitest'
import { startBackEnd } from '../test/app'
import { AgreePrivacy } from './core/events'
import { navigator } from './core/navigator'
import { StorageManager } from './core/StorageManager'
import { device } from './platform/device'
import { getui } from './platform/getui'
import { start } from './start'

test('what identifies the phone waits for the privacy agreement, and begins once', async () => {
  await startBackEnd({ user: null })
  const [identified, registered] = [vi.spyOn(device, 'register'), vi.spyOn(getui, 'start')]
  await start()
  expect(navigator.openRouteNames).toEqual(['/login'])
  expect(identified).not.toHaveBeenCalled()

  AgreePrivacy.fire('agree')
  await expect.poll(() => registered.mock.calls).toHaveLength(1)
  expect(StorageManager).toMatchObject({ agreePrivacy: true, deviceInfoEntity: { imei: expect.any(String) } })
  AgreePrivacy.fire('agree')
  await new Promise((resolve) => setTimeout(resolve, 100))
  expect(identified).toHaveBeenCalledOnce()
  expect(registered).toHaveBeenCalledOnce()
})
