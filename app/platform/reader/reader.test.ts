import { delay, HttpResponse, http } from 'msw'
import { setupWorker } from 'msw/browser'
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../test/button'
import { files } from '../files'
import { fileExport } from '../files/fileExport'
import { reader } from '.'

const worker = setupWorker()

const megabyte = 1024 ** 2
const bigFile = (filePath: string, uploadToBucket = 'chat') => ({
  filePath,
  endpoint: 'storage.example',
  accessKeyId: 'id',
  accessKeySecret: 'secret',
  securityToken: 'token',
  uploadToBucket,
  uploadObjectkey: 'group/大 文件.bin',
})

test('uploads a big file in slices, and repeats a slice that fails or stalls', async () => {
  await worker.start({ quiet: true, onUnhandledRequest: 'bypass' })
  const content = new Uint8Array(6 * megabyte).map((_, index) => index % 253)
  const path = `${await files.tempDir()}/big.bin`
  await files.write(path, content)

  const parts = new Map<number, Uint8Array>()
  let storedFile: Blob | undefined
  const failures = [() => HttpResponse.error(), () => delay('infinite')]
  worker.use(
    http.post('https://chat.storage.example/group/*', ({ request }) => {
      const { searchParams } = new URL(request.url)
      if (searchParams.has('uploads')) return HttpResponse.xml('<R><UploadId>U1</UploadId></R>')
      const isWhole = searchParams.get('uploadId') === 'U1' && request.headers.get('x-oss-complete-all') === 'yes'
      storedFile = new Blob([...parts].sort(([a], [b]) => a - b).map(([, part]) => part as BlobPart))
      return new HttpResponse(null, { status: isWhole ? 200 : 400 })
    }),
    http.put('https://chat.storage.example/group/*', async ({ request }) => {
      const { searchParams } = new URL(request.url)
      if (searchParams.get('partNumber') === '2' && failures.length > 0) return failures.shift()!()
      parts.set(Number(searchParams.get('partNumber')), new Uint8Array(await request.arrayBuffer()))
      return new HttpResponse(null)
    }),
    http.post('https://refused.storage.example/*', () => new HttpResponse(null, { status: 403 })),
  )

  await expect(reader.uploadBigFile(bigFile(path, 'refused'))).rejects.toThrow()
  await expect(reader.uploadBigFile(bigFile('/temp/missing.bin'))).rejects.toThrow()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const pendingUpload = reader.uploadBigFile(bigFile(path))
  await vi.waitUntil(() => failures.length === 0, { timeout: 10_000 })
  await vi.advanceTimersByTimeAsync(60_000)
  await pendingUpload
  expect([...parts.keys()]).toEqual([1, 2])
  const storedBytes = new Uint8Array(await storedFile!.arrayBuffer())
  expect([storedBytes.length, storedBytes.findIndex((byte, index) => byte !== content[index])]).toEqual([content.length, -1])
  worker.stop()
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
