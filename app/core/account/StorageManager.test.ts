import { expect, onTestFinished, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import { startBackEnd } from '../../../test/app'
import { store } from '../../platform/store'
import { wait } from '../../platform/wait'
import { PermissionListEntity } from '../../records/permissions'
import { UserLoginEntity } from '../../records/user'
import { StorageManager } from './StorageManager'

/** Simulates closing and reopening the app. */
async function restart() {
  StorageManager.userLoginEntity = null
  StorageManager.customUuid = null
  StorageManager.closeImNotify = null
  await StorageManager.mustInit()
}

test('the user is still logged in after a restart, and not after logging out', async () => {
  await startBackEnd({ user: null })
  const user = {
    token: 't',
    customUuid: 'first',
    usableMoney: 100,
    roles: ['agent_2'],
    roleList: [{ roleName: 'a' }],
    loginInfo: { ip: '1' },
  }
  await StorageManager.setUserDetails(UserLoginEntity.create(user))
  StorageManager.closeImNotify = 1
  await restart()
  expect(StorageManager.userLoginEntity).toMatchObject(user)
  expect(StorageManager.closeImNotify).toBe(1)

  StorageManager.isRecruited = true
  StorageManager.clearUserDetails()
  expect(StorageManager.isRecruited).toBeNull()
  await restart()
  expect(StorageManager.isLoggedIn).toBe(false)
  expect(StorageManager.closeImNotify).toBeNull()

  await StorageManager.setUserDetails(UserLoginEntity.create({ token: 't', customUuid: '' }))
  expect(StorageManager.customUuid).toBe('first')
})

test('permissions survive a restart, but not logging out', async () => {
  await startBackEnd()
  await StorageManager.setPermissionList(PermissionListEntity.fromJson({ visibleList: [{ key: 'groupChat' }] })!)
  await restart()
  expect(StorageManager.permissionKeys).toEqual(['groupChat'])
  StorageManager.clearUserDetails()
  await restart()
  expect(StorageManager.permissionKeys).toBeNull()
})

test('stored data is encrypted', async () => {
  await startBackEnd({ user: null })
  await StorageManager.setUserDetails(UserLoginEntity.create({ token: 'a secret token' }))
  const database = await new Promise<IDBDatabase>((resolve) => {
    const openRequest = indexedDB.open('quillory')
    openRequest.onsuccess = () => resolve(openRequest.result)
  })
  const storedRecord = await new Promise<any>((resolve) => {
    const readRequest = database.transaction('store').objectStore('store').get('values')
    readRequest.onsuccess = () => resolve(readRequest.result)
  })
  expect(storedRecord.data).toBeInstanceOf(ArrayBuffer)
  expect(new TextDecoder().decode(storedRecord.data)).not.toContain('secret')
  database.close()
})

test('a failed write is repeated with the next one, and an unreadable value does not affect the others', async () => {
  await startBackEnd({ user: null })
  const reportErrorSpy = vi.spyOn(window, 'reportError').mockReturnValue()
  const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(() => {
    throw new DOMException('', 'QuotaExceededError')
  })
  StorageManager.customUuid = 'lost?'
  await expect.poll(() => reportErrorSpy).toHaveBeenCalledOnce()
  await store.set('userLoginEntity', '{"token":')
  put.mockRestore()
  StorageManager.appInfoEntity = null
  await expect(restart()).rejects.toThrow(SyntaxError)
  expect(StorageManager).toMatchObject({ customUuid: 'lost?', isLoggedIn: false, appInfoEntity: { version: expect.any(String) } })
})

const devTools = cdp() as unknown as { send(command: string, values: object): Promise<void> }
const clearData = () => devTools.send('Storage.clearDataForOrigin', { origin: location.origin, storageTypes: 'indexeddb' })

test("the user stays logged in after clearing the browser's data while the app is open", async () => {
  await startBackEnd()
  const { token } = StorageManager.userLoginEntity!
  await clearData()
  await wait(500) // time for the app to write its data again by itself
  await restart()
  expect(StorageManager.userLoginEntity?.token).toBe(token)
})

test('data survives if the browser deletes it during a write that never reports its end', async () => {
  await startBackEnd()
  const { put: originalPut } = IDBObjectStore.prototype
  const putSpy = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementationOnce(function (this: IDBObjectStore, ...putArguments) {
    for (const eventName of ['complete', 'abort']) this.transaction.addEventListener(eventName, (event) => event.stopImmediatePropagation())
    void clearData()
    return originalPut.apply(this, putArguments)
  })
  StorageManager.customUuid = 'kept'
  await wait(500)
  putSpy.mockRestore()
  await restart()
  expect(StorageManager.customUuid).toBe('kept')
})

test('data that the browser deletes is written again, but only by the newest window', async () => {
  await startBackEnd({ user: null })
  await store.set('customUuid', 'kept')
  const otherWindowStoreUrl = '/app/platform/store.ts?otherWindow'
  await import(/* @vite-ignore */ otherWindowStoreUrl)
  const put = vi.spyOn(IDBObjectStore.prototype, 'put')
  await new Promise((resolve) => {
    indexedDB.deleteDatabase('quillory').onsuccess = resolve
  })
  await expect.poll(() => restart().then(() => StorageManager.customUuid)).toBe('kept')
  await wait(100)
  expect(put.mock.calls.filter(([, name]) => name === 'values')).toHaveLength(1)
  put.mockRestore()
})

test('a contract notice closed today stays closed until midnight', async () => {
  await startBackEnd()
  onTestFinished(() => void vi.useRealTimers())
  vi.setSystemTime(new Date(2026, 5, 18, 23, 59))
  expect(StorageManager.hasUserViewedContractToday('g1')).toBe(false)
  await StorageManager.saveContractViewDate('g1')
  expect(StorageManager.hasUserViewedContractToday('g1')).toBe(true)
  vi.setSystemTime(new Date(2026, 5, 19))
  expect(StorageManager.hasUserViewedContractToday('g1')).toBe(false)
})
