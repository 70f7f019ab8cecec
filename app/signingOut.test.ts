import { expect, test, vi } from 'vitest'
import { startBackEnd } from '../test/app'
import { isSigningOut } from './core/account/accountStore'
import { StorageManager } from './core/account/StorageManager'
import { navigator } from './core/pages/navigator'
import { store } from './platform/store'
import { ImPush } from './services/chat/ImPush'
import { start } from './start'

test('an app that ended while its user was signing out starts signed out, and their chats no longer show here', async () => {
  await startBackEnd()
  await StorageManager.updateUser({ imUserSig: 'known' })
  const leave = vi.spyOn(ImPush, 'leaveChat')
  isSigningOut.set(true)
  await start(() => {})
  expect([navigator.openRouteNames, store.names()]).toEqual([['/login'], []])
  await expect.poll(() => leave).toHaveBeenCalledOnce()
})
