import { beforeEach, expect, test, vi } from 'vitest'
import { answerLater, exampleFile, shownToasts, startBackEnd } from '../../../test/app'
import { deleteAccountData } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { files } from '../../platform/files'
import { FileInfoEntity } from '../../records/files'
import { ResourceLibBatchDownLoad } from './ResourceLibBatchDownLoad'
import { TimeLineBatchDownLoad } from './TimeLineBatchDownLoad'

const there = exampleFile('法律服务合同.txt')
const missing = exampleFile('没有.png')
const folder = '/sdcard/download/QuilloryXiaoShou'

beforeEach(async () => {
  await startBackEnd()
})

test('library files are stored in their folders, and leave the list when they are complete', async () => {
  const file = (catalogue: string | null, storageUrl: string, isDownload = false) =>
    FileInfoEntity.create({ catalogue, storageUrl, isDownload })
  const done = vi.fn()
  await ResourceLibBatchDownLoad.batchDownLoad(
    [file('合同/../../范本.txt', there), file('坏的.png', missing), file(null, there), file('无地址.txt', '/a.txt')],
    done,
  )
  const waiting = () => ResourceLibBatchDownLoad.downloadFileList.map(({ catalogue }) => catalogue)
  expect(waiting()).toEqual(['合同/../../范本.txt', '坏的.png'])
  await expect.poll(() => done).toHaveBeenCalledOnce()
  const path = `${folder}/资源库/合同/范本.txt`
  expect(done.mock.lastCall![0].resourceName).toBe(path)
  expect(await files.size(path)).toBeGreaterThan(0)
  await expect.poll(shownToasts).toEqual(['下载失败'])
  expect(waiting()).toEqual([])
  const cutOff = () => ResourceLibBatchDownLoad.cutOffList.map(({ catalogue }) => catalogue)
  expect(cutOff()).toEqual(['坏的.png'])

  ResourceLibBatchDownLoad.tryAgain()
  expect([waiting(), cutOff()]).toEqual([['坏的.png'], []])
  await expect.poll(cutOff).toEqual(['坏的.png'])
  const again = [file('坏的.png', there), file('坏的.png', there), file('合同/范本.txt', there, true)]
  await ResourceLibBatchDownLoad.batchDownLoad(again, done)
  expect([waiting(), cutOff()]).toEqual([['坏的.png'], []])
  await expect.poll(() => done).toHaveBeenCalledTimes(2)
  expect(waiting()).toEqual([])
})

test('downloading the images of a post returns their paths, or "" for failures, and `clearAllFile` keeps only the given file', async () => {
  const paths = (await TimeLineBatchDownLoad.batchDownLoad([there, missing, exampleFile('宣传海报.svg')]))!
  expect(paths).toEqual([expect.stringMatching(/\/朋友圈\/\d+\.png$/), '', expect.stringMatching(/\/朋友圈\/\d+\.png$/)])
  const [kept] = paths
  await TimeLineBatchDownLoad.clearAllFile(kept!)
  await TimeLineBatchDownLoad.clearAllFile('')
  expect(await files.list(`${folder}/朋友圈`)).toEqual([kept])
  expect(await TimeLineBatchDownLoad.batchDownLoad([])).toBeNull()
})

test('downloads are cancelled when the user signs out, and `onDone` is not called for them', async () => {
  const done = vi.fn()
  const all = Array.from({ length: 8 }, (_, id) => FileInfoEntity.create({ id, catalogue: `${id}.txt`, storageUrl: `${there}?${id}` }))
  const answer = answerLater({ path: decodeURI(new URL(there).pathname), times: 3 })
  await ResourceLibBatchDownLoad.batchDownLoad(all, done)
  const late = ResourceLibBatchDownLoad.batchDownLoad([FileInfoEntity.create({ catalogue: '8.txt', storageUrl: `${there}?8` })], done)
  StorageManager.clearUserDetails()
  deleteAccountData()
  const { downloadManager } = ResourceLibBatchDownLoad
  const states = () => all.map(({ storageUrl }) => downloadManager.find(storageUrl!)!.status)
  await expect.poll(states).toEqual(Array(8).fill('canceled'))
  await answer()
  expect(await late).toBe(false)
  expect(ResourceLibBatchDownLoad.downloadFileList).toEqual([])
  expect([done.mock.calls, shownToasts()]).toEqual([[], []])
})
