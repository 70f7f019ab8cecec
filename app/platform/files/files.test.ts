import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../test/button'
import { emptyDisk } from '../../../test/emptyDisk'
import { draftsFolder } from './disk'
import { fileExport } from './fileExport'
import { files } from './index'
import { deleteOldTempFiles } from './tempFiles'
import type { WriterCommand } from './writer.worker'

const folder = '/sdcard/download/QuilloryXiaoShou/资源库'
const textAt = async (path: string) => (await files.read(path)).text()

/** Names of the drafts for a path. Other tests can have drafts, too. */
async function draftsOf(path: string) {
  const names: string[] = []
  for await (const name of ((await draftsFolder()) as any).keys()) names.push(decodeURIComponent(name))
  return names.filter((name) => name.startsWith(path))
}

beforeEach(async () => {
  vi.restoreAllMocks()
  await emptyDisk()
})

test('lists, renames and deletes files by their paths', async () => {
  await files.write(`${folder}/报价 50%?.txt`, '一')
  await files.write(`${folder}/合同10.pdf`, new Blob(['%PDF']))
  await files.write(`${folder}/合同9.pdf`, new Uint8Array(3))
  expect(await files.list(folder)).toEqual([`${folder}/报价 50%?.txt`, `${folder}/合同9.pdf`, `${folder}/合同10.pdf`])
  expect(await files.list('/sdcard/download/QuilloryXiaoShou')).toEqual([folder])
  expect([await files.size(`${folder}/合同9.pdf`), await files.exists(folder), await files.exists(`${folder}/没有`)]).toEqual([
    3,
    true,
    false,
  ])

  await files.rename(`${folder}/合同9.pdf`, `${folder}/合同10.pdf`)
  expect(await files.list(folder)).toHaveLength(2)
  expect(await files.size(`${folder}/合同10.pdf`)).toBe(3)
  await expect(files.delete(folder)).rejects.toThrow()
  await files.delete(`${folder}/合同10.pdf`)
  expect(await files.exists(`${folder}/合同10.pdf`)).toBe(false)
})

test.each(['/sdcard/download/../../secret', `${folder}/..`, 'secret', '/sdcard/..\\secret', ''])(
  'refuses the invalid path "%s"',
  async (path) => {
    await expect(files.write(path, 'x')).rejects.toThrow('Not a path')
    await expect(files.list(path)).rejects.toThrow('Not a path')
    expect(await files.exists(path)).toBe(false)
  },
)

test('keeps the old file until the new one is complete', async () => {
  const path = `${folder}/大.bin`
  await files.write(path, '旧')
  const oldUrl = await files.url(path)
  let pieceCount = 0
  const brokenBlob = new Blob(['x'])
  brokenBlob.stream = () =>
    new ReadableStream({ pull: (stream) => (pieceCount++ < 3 ? stream.enqueue(new Uint8Array(1000)) : stream.error(new Error('gone'))) })
  await expect(files.write(path, brokenBlob)).rejects.toThrow('gone')
  expect(await textAt(path)).toBe('旧')
  expect(await draftsOf(path)).toEqual([])

  const content = new Uint8Array(5_000_000).map((_, index) => index * 7)
  await files.write(path, new Blob([content]))
  const writtenBytes = new Uint8Array(await (await files.read(path)).arrayBuffer())
  expect([writtenBytes.length, writtenBytes.findIndex((byte, index) => byte !== content[index])]).toEqual([content.length, -1])
  const newUrl = await files.url(path)
  expect(newUrl).not.toBe(oldUrl)
  expect(await files.url(path)).toBe(newUrl)
  expect((await (await fetch(newUrl)).blob()).size).toBe(content.length)
})

test('an incomplete write on a full phone is an error', async () => {
  const script = `import '${location.origin}/app/platform/files/writer.worker.ts'
    FileSystemSyncAccessHandle.prototype.write = () => 2 ** 32 - 8`
  const writer = new Worker(URL.createObjectURL(new Blob([script], { type: 'text/javascript' })), { type: 'module' })
  onTestFinished(() => writer.terminate())
  const sendCommand = (command: WriterCommand) => {
    writer.postMessage({ id: 1, command })
    return new Promise((resolve) => {
      writer.onmessage = ({ data }) => resolve(data)
    })
  }
  expect(await sendCommand({ task: 'open', name: 'full' })).toEqual({ id: 1, result: 0 })
  const bytes = new Uint8Array(9)
  expect(await sendCommand({ task: 'write', name: 'full', at: 0, bytes })).toEqual({ id: 1, error: new Error('The disk is full') })
})

test('deletes old temporary files, but no other files', async () => {
  const tempFolder = await files.tempDir()
  await files.write(`${tempFolder}/temp.mp4`, 'x')
  await files.write(`${tempFolder}/1/照片.jpg`, 'x')
  await files.write(`${folder}/留.txt`, 'x')
  await deleteOldTempFiles()
  expect(await files.exists(`${tempFolder}/temp.mp4`)).toBe(true)
  vi.spyOn(FileSystemFileHandle.prototype, 'getFile').mockImplementationOnce(async function (this: FileSystemFileHandle) {
    await (this as unknown as { remove(): Promise<void> }).remove() // the app deletes the file at the same moment
    throw new DOMException('', 'NotFoundError')
  })
  await deleteOldTempFiles(undefined, Date.now() + 1000)
  expect(await files.list(tempFolder)).toEqual([])
  expect(await files.exists(`${folder}/留.txt`)).toBe(true)
})

test('the file list opens folders, saves a file to the phone, and goes back', async () => {
  const save = vi.spyOn(fileExport, 'save').mockImplementation(() => {})
  const share = vi.fn().mockRejectedValue(new DOMException('', 'InvalidStateError')) // the phone's share sheet is already open
  for (const [name, value] of Object.entries({ share, canShare: () => true })) {
    Object.defineProperty(navigator, name, { value, configurable: true })
    onTestFinished(() => void Reflect.deleteProperty(navigator, name))
  }
  await files.write(`${folder}/报价.txt`, '一')
  await files.write(`${folder}/旧报价.txt`, '一')
  const closed = files.showFolder('/sdcard/download/QuilloryXiaoShou')
  const { getFile } = FileSystemFileHandle.prototype
  vi.spyOn(FileSystemFileHandle.prototype, 'getFile').mockImplementation(function (this: FileSystemFileHandle) {
    // This file is deleted while the list loads.
    return this.name === '旧报价.txt' ? Promise.reject(new DOMException('', 'NotFoundError')) : getFile.call(this)
  })
  await button(/资源库/).click()
  await button(/报价\.txt/).click()
  await button('保存到手机').click()
  await button('分享').click()
  await expect.poll(() => share).toHaveBeenCalledOnce()
  await button('返回').click()
  await expect.element(page.getByRole('heading', { name: 'QuilloryXiaoShou' })).toBeVisible()
  await button('返回').click()
  await closed
  expect(document.querySelector('[role=dialog]')).toBeNull()
  expect(save).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ size: 3 }), '报价.txt')
})
