import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, exampleFile, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { emptyDisk } from '../../../../test/emptyDisk'
import { deleteAccountData } from '../../../core/account/accountStore'
import { StorageManager } from '../../../core/account/StorageManager'
import { loadRemaining } from '../../../core/lists/loadRemaining'
import { navigator } from '../../../core/pages/navigator'
import { QLYNetwork } from '../../../core/requests/QLYNetwork'
import { onlineChanged } from '../../../platform/app'
import { files } from '../../../platform/files'
import { wechat } from '../../../platform/wechat'
import { FileInfoEntity } from '../../../records/files'
import { readJson, writeJson } from '../../../records/json'
import { UserLoginEntity } from '../../../records/user'
import { LibraryDownloads } from './LibraryDownloads'
import type { ResourceLibProgressController } from './ResourceLibProgressController'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'
const removePath = '/appapi/downloadRecord/remove/'
const sourceNames = { '甲.pdf': '法律服务合同.pdf', '乙.pdf': '转账凭证.pdf', '丙.txt': '法律服务合同.txt' }
type FileName = keyof typeof sourceNames

const fileOf = (name: FileName) =>
  FileInfoEntity.create({
    id: 7003 + Object.keys(sourceNames).indexOf(name),
    catalogue: `/测试/${name}`,
    objectSize: 1678,
    storageUrl: exampleFile(sourceNames[name]),
  })
const sourcePathOf = (name: FileName) => decodeURI(new URL(exampleFile(sourceNames[name])).pathname)
const recordCheckbox = (name: string) => page.getByRole('checkbox', { name: `选择${name}` })

beforeEach(emptyDisk)

test('deletes the selected records, even if a download finishes meanwhile', async () => {
  await openApp('/resourceLibProgress')
  await LibraryDownloads.add([fileOf('甲.pdf'), fileOf('乙.pdf')])
  await expect.element(page.getByText('已下载(2)')).toBeVisible()
  const finishDownload = answerLater({ path: sourcePathOf('丙.txt') })
  await LibraryDownloads.add([fileOf('丙.txt')])
  await expect.element(page.getByText('下载中(1)')).toBeVisible()

  await recordCheckbox('甲.pdf').click()
  await button('删除').click()
  await finishDownload()
  await expect.element(page.getByText('已下载(3)')).toBeInTheDocument()
  await page.getByText('同时删除本地文件').click()
  answerInstead({ path: removePath, isLost: true, times: 1 })
  await button('确定').click()
  await expect.element(page.getByText('已下载(2)')).toBeVisible()
  expect(sentTo(removePath)).toEqual([{ ids: [expect.any(String)] }])
  await expect.poll(() => files.list(`${folder}/测试`)).toEqual(['丙.txt', '乙.pdf'].map((name) => `${folder}/测试/${name}`))
  await expect.element(button('删除')).not.toBeInTheDocument()

  await button('清空全部').click()
  await button('确定').click()
  await expect.element(page.getByText('已下载(0)')).toBeVisible()
  expect(sentTo(removePath).at(-1)).toEqual({ ids: [] })
  expect(await files.list(`${folder}/测试`)).toHaveLength(2)
  await button('清空全部').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

/** Opens the page with more records than a page of the list has. Their files are on the phone. */
async function openWithManyRecords() {
  const { sessions } = await openApp(null)
  const headers = { token: [...sessions.keys()][0]!, 'Content-Type': 'application/json' }
  for (let resourceId = 7003; resourceId < 7028; resourceId++) {
    const [fileName, catalog] = [`${resourceId}.pdf`, `/测试/${resourceId}.pdf`]
    const body = JSON.stringify({ resourceId, fileName, catalog })
    await fetch('/appapi/downloadRecord/add', { method: 'POST', headers, body })
    await files.write(folder + catalog, '')
  }
  await openPage('/resourceLibProgress')
}

test('deleting all records with their files includes the pages that are not loaded yet', async () => {
  await openWithManyRecords()
  await button('清空全部').click()
  await page.getByText('同时删除本地文件').click()
  const respond = answerLater({ path: removePath })
  await button('确定').click()
  await expect.poll(() => sentTo(removePath)).toHaveLength(1)
  // The files have to be deleted before the list has reloaded, because the app may be closed then.
  answerLater({ path: '/appapi/downloadRecord/list' })
  void respond()
  await expect.poll(() => files.list(`${folder}/测试`).catch(() => [])).toEqual([])
})

test('a record that could not be deleted keeps its file, even if the list was reloaded meanwhile', async () => {
  await openWithManyRecords()
  await expect.element(button('清空全部')).toBeVisible()
  const { records, choose, deleteChosen, refresh } = [...navigator.topPage!.controllers.values()][0] as ResourceLibProgressController
  await loadRemaining(records)
  choose(records.rows.at(-1)!, true)
  void deleteChosen()
  await page.getByText('同时删除本地文件').click()
  const respond = answerLater({ path: removePath, status: 502, times: 1 })
  await button('确定').click()
  await refresh()
  await respond()
  await expect.poll(shownToasts).toEqual(['服务器异常，请稍后重试'])
  expect(await files.list(`${folder}/测试`)).toHaveLength(25)
})

test('downloaded files can be shared one at a time, and a deleted file shows a message', async () => {
  const share = vi.spyOn(wechat, 'share').mockResolvedValue()
  await openApp('/resourceLibProgress')
  await LibraryDownloads.add([fileOf('甲.pdf'), fileOf('乙.pdf')])
  await recordCheckbox('甲.pdf').click()
  await recordCheckbox('乙.pdf').click()
  await button('分享').click()
  await expect.poll(shownToasts).toContain('暂不支持多个文件分享')
  await recordCheckbox('乙.pdf').click()
  await button('分享').click()
  await expect
    .poll(() => share)
    .toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ source: `${folder}/测试/甲.pdf`, title: '甲.pdf' }))
  await files.delete(`${folder}/测试/甲.pdf`)
  await button('分享').click()
  await expect.poll(shownToasts).toContain('文件已被删除，无法分享')
})

test('a file downloaded just before the app closed is neither listed as unfinished nor recorded twice', async () => {
  await openApp('/resourceLibProgress')
  await LibraryDownloads.add([fileOf('甲.pdf')])
  await expect.element(page.getByText('已下载(1)')).toBeVisible()
  deleteAccountData() // also clears the downloads in memory, as a restart does
  const subfolder = `${folder}/测试/`
  await files.write(`${subfolder}乙.pdf`, '乙')
  const unfinishedFiles = ['甲.pdf', '乙.pdf', '丙.txt'].map((name) =>
    FileInfoEntity.toJson({ ...fileOf(name as FileName), resourceName: subfolder + name }),
  )
  const storedListPath = `/libraryDownloads/${StorageManager.userLoginEntity!.userId}.json`
  await files.write(storedListPath, writeJson(unfinishedFiles))
  await Promise.all([LibraryDownloads.restoreInterrupted(), LibraryDownloads.restoreInterrupted()])
  await expect.element(page.getByText('未完成(1)')).toBeVisible()
  await expect.element(page.getByText('已下载(2)')).toBeVisible()
  expect(sentTo('/appapi/downloadRecord/add')).toHaveLength(2)
  await expect.poll(async () => readJson(await (await files.read(storedListPath)).text())).toHaveLength(1)
})

test('interrupted downloads can be retried, and missing records are added later', async () => {
  await openApp('/resourceLibProgress', { before: () => refuseOnce('/appapi/downloadRecord/list', '服务繁忙') })
  await expect.element(page.getByText('服务繁忙')).toBeVisible()
  onlineChanged.fire(true)
  await expect.element(page.getByText('服务繁忙')).not.toBeInTheDocument()
  answerInstead({ path: sourcePathOf('甲.pdf'), status: 403 }) // as if the URL of the file had expired
  const renewedFile = { id: fileOf('甲.pdf').id, storageUrl: exampleFile('宣传海报.svg') }
  answerInstead({ path: '/appapi/resourceLibrary/getFileInfo', body: envelope([renewedFile]) })
  answerInstead({ path: '/appapi/downloadRecord/add', status: 500, times: 1 })
  await LibraryDownloads.add([fileOf('甲.pdf'), fileOf('乙.pdf')])
  await expect.element(page.getByText('未完成(1)')).toBeVisible()
  await button('重新下载甲.pdf').click()
  await expect.element(page.getByText('已下载(1)')).toBeVisible()
  await expect.element(page.getByText('未完成(1)')).not.toBeInTheDocument()
  await LibraryDownloads.restoreInterrupted()
  await expect.element(page.getByText('已下载(2)')).toBeVisible()
})

test('a download of the previous user is not recorded for the next one', async () => {
  await openApp(null)
  await files.write(
    `/libraryDownloads/${StorageManager.userLoginEntity!.userId}.json`,
    writeJson([FileInfoEntity.toJson(fileOf('甲.pdf'))]),
  )
  deleteAccountData()
  const { promise: fileCheck, resolve: endFileCheck } = Promise.withResolvers<boolean>()
  const exists = vi.spyOn(files, 'exists').mockReturnValue(fileCheck)
  void LibraryDownloads.restoreInterrupted()
  await expect.poll(() => exists).toHaveBeenCalled()
  await StorageManager.setUserDetails(UserLoginEntity.create({ userId: '2', token: 'other' }))
  const request = vi.spyOn(QLYNetwork, 'request')
  endFileCheck(true)
  await LibraryDownloads.restoreInterrupted()
  expect(request).not.toHaveBeenCalled()
})
