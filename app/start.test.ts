import { expect, test, vi } from 'vitest'
import { answerLater, exampleFile, queriesTo, shownToasts, startBackEnd } from '../test/app'
import { completeSignOut } from './core/account/returnToLogin'
import { StorageManager } from './core/account/StorageManager'
import { AgreePrivacy } from './core/events'
import { navigator } from './core/pages/navigator'
import { CommonRequest } from './core/requests/CommonRequest'
import { chat, ElemType, ImageType } from './platform/chat'
import { device } from './platform/device'
import { files } from './platform/files'
import { listFolder } from './platform/files/disk'
import { getui } from './platform/getui'
import { store } from './platform/store'
import { wait } from './platform/wait'
import { DownOpenShareTools } from './services/files/DownOpenShareTools'
import { start } from './start'

test('services that identify the phone start only after the privacy agreement, and only once', async () => {
  await startBackEnd({ user: null })
  const [registerDevice, startGetui] = [vi.spyOn(device, 'register'), vi.spyOn(getui, 'start')]
  await start(() => {})
  expect(navigator.openRouteNames).toEqual(['/login'])
  expect(registerDevice).not.toHaveBeenCalled()

  AgreePrivacy.fire('agree')
  await expect.poll(() => startGetui.mock.calls).toHaveLength(1)
  expect(StorageManager).toMatchObject({ agreePrivacy: true, deviceInfoEntity: { imei: expect.any(String) } })
  AgreePrivacy.fire('agree')
  await wait(100)
  expect(registerDevice).toHaveBeenCalledOnce()
  expect(startGetui).toHaveBeenCalledOnce()
})

async function filesIn(folder: string): Promise<string[]> {
  const pathLists = (await listFolder(folder)).map(({ path, isFolder }) => (isFolder ? filesIn(path) : [path]))
  return (await Promise.all(pathLists)).flat()
}

test('signing out deletes all files of the user, including downloads in progress', async () => {
  const { chat: chatService } = await startBackEnd()
  const [userID, customerID] = [StorageManager.userLoginEntity!.imUserId!, 'c5001']
  await CommonRequest.getImNewToken()
  await start(() => {})
  await expect.poll(async () => (await chat.getLoginUser()).data).toBe(userID)
  await files.write('/sdcard/download/QuilloryXiaoShou/资源库/合同.pdf', '甲方')

  const url = exampleFile('法律服务合同.txt')
  const respond = answerLater({ path: decodeURI(new URL(url).pathname) })
  const fileElem = { path: '', fileName: '判决书.txt', fileSize: 9, UUID: 'f1', url, localUrl: '' }
  const { msgID } = chatService.post({ from: customerID, userID }, { elemType: ElemType.file, fileElem })
  await chat.downloadMessage(msgID, ElemType.file, ImageType.original, false)
  void DownOpenShareTools.downloadOpenShareFile(url, { fileName: '起诉状' })
  await expect.poll(() => queriesTo(new URL(url).pathname)).toHaveLength(2)
  completeSignOut()
  await respond()
  await expect.poll(() => filesIn('/')).toEqual([])
  await wait(500)
  expect(await filesIn('/')).toEqual([])
})

test('the app also starts if nothing can be stored, and shows one message about that', async () => {
  await startBackEnd({ user: null })
  const throwQuotaError = () => {
    throw new DOMException('', 'QuotaExceededError')
  }
  vi.spyOn(window, 'reportError').mockReturnValue()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(throwQuotaError)
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(throwQuotaError)
  await start(() => {})
  expect(navigator.openRouteNames.at(-1)).toBe('/login')
  await store.set('customUuid', 'one')
  await store.set('customUuid', 'two')
  expect(shownToasts()).toEqual(['手机存储已满或不可用，未提交的内容可能无法保留'])
  vi.restoreAllMocks()
})

test('no files are deleted if the stored data can’t be read', async () => {
  await startBackEnd({ user: null })
  const isRead = vi.spyOn(store, 'isRead').mockReturnValue(false)
  await files.write('/sdcard/download/合同.pdf', '甲方')
  await start(() => {})
  await expect.poll(() => isRead.mock.calls.length).toBeGreaterThan(1)
  await wait(100)
  expect(await files.exists('/sdcard/download/合同.pdf')).toBe(true)
})
