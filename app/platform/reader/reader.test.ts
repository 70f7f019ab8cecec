import { HttpResponse, http } from 'msw'
import { setupWorker } from 'msw/browser'
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../test/button'
import { files } from '../files'
import { fileExport } from '../files/fileExport'
import { notStarted, reader } from '.'

const worker = setupWorker()

const megabyte = 1024 ** 2
const bigFile = {
  filePath: '/temp/big.bin',
  endpoint: 'storage.example',
  accessKeyId: 'id',
  accessKeySecret: 'secret',
  securityToken: 'token',
  uploadToBucket: 'chat',
  uploadObjectkey: 'group/大 文件.bin',
}

/** Starts a storage for one file, and writes a file of three slices. `steps` are the requests that the storage gets. */
async function startStorage() {
  await worker.start({ quiet: true, onUnhandledRequest: 'bypass' })
  onTestFinished(() => worker.stop())
  const content = new Uint8Array(5 * megabyte).map((_, index) => index % 253)
  await files.write(bigFile.filePath, content)
  const storage = {
    content,
    steps: [] as string[],
    storedFile: null as Blob | null,
    uploadId: '',
    nextResponses: new Map<string, () => Response>(),
  }
  let slices: ArrayBuffer[] = []
  worker.use(
    http.all('https://chat.storage.example/group/*', async ({ request }) => {
      const { searchParams } = new URL(request.url)
      const number = searchParams.get('partNumber')
      const step = number ?? (request.method === 'HEAD' ? 'size' : searchParams.has('uploads') ? 'begin' : 'complete')
      storage.steps.push(step)
      if (step === 'begin') {
        slices = []
        storage.uploadId = `U${storage.steps.length}`
      }
      if (number) slices[Number(number) - 1] = await request.arrayBuffer()
      if (step === 'complete' && request.headers.get('x-oss-complete-all') === 'yes') storage.storedFile = new Blob(slices)
      const nextResponse = storage.nextResponses.get(step)
      storage.nextResponses.delete(step)
      if (nextResponse) return nextResponse()
      if (step === 'begin') return HttpResponse.xml(`<R><UploadId>${storage.uploadId}</UploadId></R>`)
      if (step === 'size')
        return new HttpResponse(
          null,
          storage.storedFile ? { headers: { 'Content-Length': `${storage.storedFile.size}` } } : { status: 404 },
        )
      return new HttpResponse(null, { status: searchParams.get('uploadId') === storage.uploadId ? 200 : 404 })
    }),
  )
  return storage
}

async function expectWhole({ storedFile, content }: Awaited<ReturnType<typeof startStorage>>) {
  const bytes = new Uint8Array(await storedFile!.arrayBuffer())
  expect([bytes.length, bytes.findIndex((byte, index) => byte !== content[index])]).toEqual([content.length, -1])
}

test('an interrupted upload continues with the missing slice, and a completion whose response was lost is not repeated', async () => {
  const storage = await startStorage()
  const state = notStarted()
  storage.nextResponses.set('2', HttpResponse.error)
  await expect(reader.uploadBigFile(bigFile, state)).rejects.toThrow()
  expect(state).toMatchObject({ sentSlices: 1, isStored: false })
  storage.nextResponses.set('complete', HttpResponse.error)
  await expect(reader.uploadBigFile(bigFile, state)).rejects.toThrow()
  await reader.uploadBigFile(bigFile, state)
  expect(storage.steps).toEqual(['begin', '1', '2', '2', '3', 'complete', 'size'])
  expect(state).toMatchObject({ isStored: true, percent: 100 })
  await expectWhole(storage)
})

test('an upload begins anew if the storage has deleted its slices', async () => {
  const storage = await startStorage()
  const state = notStarted()
  storage.nextResponses.set('3', () => new HttpResponse(null, { status: 404 }))
  await expect(reader.uploadBigFile(bigFile, state)).rejects.toThrow()
  await reader.uploadBigFile(bigFile, state)
  expect(storage.steps).toEqual(['begin', '1', '2', '3', 'size', 'begin', '1', '2', '3', 'complete'])
  await expectWhole(storage)
})

test('an upload succeeds if the browser has repeated the completion, which the storage then refuses', async () => {
  const storage = await startStorage()
  storage.nextResponses.set('complete', () => new HttpResponse(null, { status: 404 }))
  await reader.uploadBigFile(bigFile, notStarted())
  expect(storage.steps).toEqual(['begin', '1', '2', '3', 'complete', 'size'])
})

test('shows text in its own encoding, opens other files in other apps, and reports menu taps', async () => {
  const opener = document.body.appendChild(document.createElement('button'))
  opener.focus()
  const folder = await files.tempDir()
  await files.write(`${folder}/旧.txt`, new Uint8Array([0xba, 0xcf, 0xcd, 0xac]))
  await files.write(`${folder}/合同.docx`, 'PK')
  const choices: number[] = []
  const unsubscribe = reader.onMenu(({ choice }) => choices.push(choice))

  await reader.open(`${folder}/旧.txt`)
  await expect.element(page.getByText('合同')).toBeVisible()
  await button('分享').click()
  await button('下载').click()
  expect(choices).toEqual([1, 2])
  await button('返回').click()
  expect(document.activeElement).toBe(opener)

  const open = vi.spyOn(fileExport, 'open').mockResolvedValue()
  await reader.open(`${folder}/合同.docx`, '买卖合同.docx')
  await expect.element(page.getByText('买卖合同.docx').first()).toBeVisible()
  await button('用其他应用打开').click()
  expect(open).toHaveBeenCalledWith(`${folder}/合同.docx`, '买卖合同.docx')
  await button('返回').click()
  unsubscribe()
})
