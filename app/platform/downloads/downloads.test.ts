import { HttpResponse, http } from 'msw'
import { setupWorker } from 'msw/browser'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { files } from '../files'
import { fileExport } from '../files/fileExport'
import { downloads, statusComplete, statusFailed } from '.'

const worker = setupWorker()
beforeAll(() => worker.start({ quiet: true, onUnhandledRequest: 'bypass' }))

const folder = '/sdcard/download'
const url = 'https://files.example/a/讲义.pdf?signature=1'
const content = new Uint8Array(300_000).map((_, index) => index % 251)
/** The `Range` header of each request; null if the whole file was requested. */
let ranges: (string | null)[] = []
const resumedRange = expect.stringMatching(/^bytes=[1-9]\d*-$/)

/** Responses that wait until the test calls `releaseResponses`. */
let pendingResponses: (() => void)[] = []
const releaseResponses = () => {
  for (const resolve of pendingResponses.splice(0)) resolve()
}

/**
 * Mocks a server. Its responses contain one `piece`, and then break when the test calls `releaseResponses`. With `isSlow`, a
 * complete response waits for that call, too.
 */
function serve({ piece = content.length, supportsRanges = true, version = 1, isSlow = false } = {}) {
  worker.use(
    http.get('https://files.example/a/*', ({ request }) => {
      const range = request.headers.get('range')
      ranges.push(range)
      const start = supportsRanges ? Number(/\d+/.exec(range ?? '')?.[0] ?? 0) : 0
      const end = Math.min(start + piece, content.length)
      const isWhole = end === content.length
      const stream = new ReadableStream({
        async pull(controller) {
          controller.enqueue(content.slice(start, end))
          if (isSlow || !isWhole) await new Promise<void>((resolve) => pendingResponses.push(resolve))
          if (isWhole) controller.close()
          else controller.error(new Error('broken'))
        },
      })
      const headers = { 'content-length': String(content.length - start), etag: `"${version}"`, 'access-control-expose-headers': 'etag' }
      return new HttpResponse(stream, { status: start ? 206 : 200, headers })
    }),
  )
}

const bytesAt = async (path: string) => new Uint8Array(await (await files.read(path)).arrayBuffer())

beforeEach(() => {
  ranges = []
  pendingResponses = []
})
afterEach(async () => {
  worker.resetHandlers()
  vi.restoreAllMocks()
  for (const path of await files.list(folder)) await files.delete(path)
})

test('resumes an interrupted download, and replaces the old file only when complete', async () => {
  const path = `${folder}/讲义.pdf`
  await files.write(path, '旧')
  serve({ piece: 120_000 })
  const fractions: number[] = []
  let sizeBeforeEnd = 0
  const outcome = await downloads.toFile(url, path, {
    onProgress: async (received, total) => {
      fractions.push(received / total)
      sizeBeforeEnd ||= await files.size(path)
      releaseResponses()
    },
  })
  expect(outcome).toBe('done')
  expect(ranges).toEqual([null, resumedRange, resumedRange, ...ranges.slice(3)])
  expect(sizeBeforeEnd).toBe(3)
  expect(await bytesAt(path)).toEqual(content)
  expect(fractions.at(-1)).toBe(1)
  expect(fractions).toEqual(fractions.toSorted((a, b) => a - b))
})

test.each([
  ['does not support ranges', { supportsRanges: false }, [null, resumedRange]],
  ['has a newer version', { version: 2 }, [null, resumedRange, null]],
])('an interrupted download starts again if the server %s', async (_, server, expectedRanges) => {
  serve({ piece: 200_000 })
  const onProgress = () => {
    serve(server)
    releaseResponses()
  }
  expect(await downloads.toFile(url, `${folder}/a`, { onProgress })).toBe('done')
  expect(await bytesAt(`${folder}/a`)).toEqual(content)
  expect(ranges).toEqual(expectedRanges)
})

test('the next call resumes a failed download, even with a new signature in the URL', async () => {
  serve({ piece: 100_000 })
  const onProgress = () => {
    worker.use(http.get('https://files.example/a/*', () => new HttpResponse(null, { status: 403 })))
    releaseResponses()
  }
  expect(await downloads.toFile(url, `${folder}/b`, { onProgress })).toBe('failed')
  expect(await files.exists(`${folder}/b`)).toBe(false)

  ranges = []
  serve()
  expect(await downloads.toFile(url.replace('=1', '=2'), `${folder}/b`)).toBe('done')
  expect(ranges).toEqual([resumedRange])
  expect(await bytesAt(`${folder}/b`)).toEqual(content)
})

test('a cancelled, refused or stalled download keeps the old file', async () => {
  const path = `${folder}/c`
  await files.write(path, '旧')
  serve({ piece: 100_000 })
  const controller = new AbortController()
  expect(await downloads.toFile(url, path, { signal: controller.signal, onProgress: () => controller.abort() })).toBe('cancelled')
  worker.use(http.get('https://files.example/a/*', () => new HttpResponse('<html>', { status: 404 })))
  expect(await downloads.toFile(url, path)).toBe('failed')
  worker.use(http.get('https://files.example/a/*', () => new Promise<never>(() => {})))
  expect(await downloads.toFile(url, path, { timeoutMs: 50 })).toBe('failed')
  expect(await files.size(path)).toBe(3)
})

test('reports background downloads by id, and with `toPublic` also saves them in the phone’s download folder', async () => {
  const save = vi.spyOn(fileExport, 'save').mockImplementation(() => {})
  serve()
  const updates: Record<string, number> = {}
  const unsubscribe = downloads.onUpdate(({ id, status }) => {
    updates[id] = status
  })
  const goodID = await downloads.enqueue({ url, dir: folder, name: 'd.pdf', toPublic: true })
  const badID = await downloads.enqueue({ url: 'https://files.example/b', dir: folder, name: '../e' })
  await expect.poll(() => updates).toEqual({ [goodID]: statusComplete, [badID]: statusFailed })
  expect(save).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ size: content.length }), 'd.pdf')
  unsubscribe()
})

test('the queue runs three downloads at a time, and loads each URL only once', async () => {
  serve({ isSlow: true })
  const tasks = ['1', '2', '3', '4', '5'].map((name) => downloads.add(`https://files.example/a/${name}`, `${folder}/${name}`))
  const repeatedTask = downloads.add('https://files.example/a/5', `${folder}/5 again`)
  expect(repeatedTask).toBe(tasks[4])
  expect(downloads.find('https://files.example/a/5')).toBe(repeatedTask)
  const statuses = () => tasks.map(({ status }) => status)
  await expect.poll(() => pendingResponses).toHaveLength(3)
  expect(statuses()).toEqual(['downloading', 'downloading', 'downloading', 'queued', 'queued'])
  serve()
  releaseResponses()
  await expect.poll(statuses).toEqual(Array(5).fill('completed'))
  expect(tasks.map(({ progress }) => progress)).toEqual(Array(5).fill(1))
  expect(ranges).toHaveLength(5)
  expect(await bytesAt(`${folder}/5 again`)).toEqual(content)
  expect(downloads.add('https://files.example/a/5', `${folder}/5`, AbortSignal.abort())).not.toBe(repeatedTask)
})
