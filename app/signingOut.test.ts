import { expect, test, vi } from 'vitest'
import { startBackEnd } from '../test/app'
import { isSigningOut } from './core/account/accountStore'
import { StorageManager } from './core/account/StorageManager'
import { navigator } from './core/pages/navigator'
import { chat } from './platform/chat'
import { files } from './platform/files'
import { store } from './platform/store'
import { ImPush } from './services/chat/ImPush'
import { start } from './start'

const photoPath = '/temp/借条.jpg'

test('an app that was killed during signing out starts signed out, and deletes the data of the user', async () => {
  await startBackEnd()
  await StorageManager.updateUser({ imUserSig: 'known' })
  const logOut = vi.spyOn(ImPush, 'logOut')
  await files.write(photoPath, '甲方')
  vi.spyOn(chat, 'loadUnsentFileCheck').mockResolvedValue((path) => path === photoPath)
  isSigningOut.set(true)
  await start(() => {})
  expect([navigator.openRouteNames, store.names()]).toEqual([['/login'], []])
  await expect.poll(() => logOut).toHaveBeenCalledOnce()
  await expect.poll(() => files.exists(photoPath)).toBe(false)
})
