import { beforeEach, expect, test, vi } from 'vitest'
import { answerLater, exampleFile, shownToasts, startBackEnd } from '../../../test/app'
import { deleteAccountData } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { files } from '../../platform/files'
import { FileInfoEntity } from '../../records/files'
import { ResourceLibBatchDownLoad } from './ResourceLibBatchDownLoad'
import { TimeLineBatchDownLoad } from './TimeLineBatchDownLoad'

const existingUrl = exampleFile('法律服务合同.txt')
const missingUrl = exampleFile('没有.png')
const folder = '/sdcard/download/QuilloryXiaoShou'

beforeEach(async () => {
  await startBackEnd()
})

test('library files are stored in their folders, and leave the download list when they are complete', async () => {
  const file = (catalogue: string | null, storageUrl: string, isDownload = false) =>
    FileInfoEntity.create({ catalogue, storageUrl, isDownload })
  const onDone = vi.fn()
  await ResourceLibBatchDownLoad.batchDownLoad(
    [file('合同/../../范本.txt', existingUrl), file('坏的.png', missingUrl), file(null, existingUrl), file('无地址.txt', '/a.txt')],
    onDone,
  )
  const listQueued = () => ResourceLibBatchDownLoad.downloadFileList.map(({ catalogue }) => catalogue)
  expect(listQueued()).toEqual(['合同/../../范本.txt', '坏的.png'])
  await expect.poll(() => onDone).toHaveBeenCalledOnce()
  const path = `${folder}/资源库/合同/范本.txt`
  expect(onDone.mock.lastCall![0].resourceName).toBe(path)
  expect(await files.size(path)).toBeGreaterThan(0)
  await expect.poll(shownToasts).toEqual(['下载失败'])
  expect(listQueued()).toEqual([])
  const listFailed = () => ResourceLibBatchDownLoad.cutOffList.map(({ catalogue }) => catalogue)
  expect(listFailed()).toEqual(['坏的.png'])

  ResourceLibBatchDownLoad.retry()
  expect([listQueued(), listFailed()]).toEqual([['坏的.png'], []])
  await expect.poll(listFailed).toEqual(['坏的.png'])
  const repeatedFiles = [file('坏的.png', existingUrl), file('坏的.png', existingUrl), file('合同/范本.txt', existingUrl, true)]
  await ResourceLibBatchDownLoad.batchDownLoad(repeatedFiles, onDone)
  expect([listQueued(), listFailed()]).toEqual([['坏的.png'], []])
  await expect.poll(() => onDone).toHaveBeenCalledTimes(2)
  expect(listQueued()).toEqual([])
})

test('downloading the images of a post returns their paths, or "" for failures, and `clearAllFile` keeps only the given file', async () => {
  const paths = (await TimeLineBatchDownLoad.batchDownLoad([existingUrl, missingUrl, exampleFile('宣传海报.svg')]))!
  expect(paths).toEqual([expect.stringMatching(/\/朋友圈\/\d+\.png$/), '', expect.stringMatching(/\/朋友圈\/\d+\.png$/)])
  const [keptPath] = paths
  await TimeLineBatchDownLoad.clearAllFile(keptPath!)
  await TimeLineBatchDownLoad.clearAllFile('')
  expect(await files.list(`${folder}/朋友圈`)).toEqual([keptPath])
  expect(await TimeLineBatchDownLoad.batchDownLoad([])).toBeNull()
})

test('downloads are cancelled when the user signs out, and `onDone` is not called for them', async () => {
  const onDone = vi.fn()
  const allFiles = Array.from({ length: 8 }, (_, id) =>
    FileInfoEntity.create({ id, catalogue: `${id}.txt`, storageUrl: `${existingUrl}?${id}` }),
  )
  const respond = answerLater({ path: decodeURI(new URL(existingUrl).pathname), times: 3 })
  await ResourceLibBatchDownLoad.batchDownLoad(allFiles, onDone)
  const lateDownload = ResourceLibBatchDownLoad.batchDownLoad(
    [FileInfoEntity.create({ catalogue: '8.txt', storageUrl: `${existingUrl}?8` })],
    onDone,
  )
  StorageManager.clearUserDetails()
  deleteAccountData()
  const { downloadManager } = ResourceLibBatchDownLoad
  const states = () => allFiles.map(({ storageUrl }) => downloadManager.find(storageUrl!)!.status)
  await expect.poll(states).toEqual(Array(8).fill('canceled'))
  await respond()
  expect(await lateDownload).toBe(false)
  expect(ResourceLibBatchDownLoad.downloadFileList).toEqual([])
  expect([onDone.mock.calls, shownToasts()]).toEqual([[], []])
})
