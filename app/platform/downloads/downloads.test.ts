import { HttpResponse, http } from 'msw'
import { setupWorker } from 'msw/browser'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { files } from '../files'
import { handOver } from '../files/handOver'
import { downloads, statusComplete, statusFailed } from '.'

const worker = setupWorker()
/** Workers take their time on a busy machine. */
const patiently = { timeout: 10_000 }
beforeAll(() => worker.start({ quiet: true, onUnhandledRequest: 'bypass' }))

const folder = '/sdcard/download'
const url = 'https://files.example/a/讲义.pdf?signature=1'
const content = new Uint8Array(300_000).map((_, index) => index % 251)
let ranges: (string | null)[] = []
const goingOn = expect.stringMatching(/^bytes=[1-9]\d*-$/)
/** What was asked for. A busy machine may lose all of an answer: the same is asked for again. */
const wishes = () => ranges.filter((range, index) => range !== ranges[index - 1])

/** A server whose connection breaks after each piece. */
function serve({ piece = content.length, canGoOn = true, version = (): number => 1, body = content } = {}) {
  worker.use(
    http.get('https://files.example/a/*', ({ request }) => {
      const range = request.headers.get('range')
      ranges.push(range)
      const start = canGoOn ? Number(/\d+/.exec(range ?? '')?.[0] ?? 0) : 0
      const end = Math.min(start + piece, body.length)
      const stream = new ReadableStream({
        async pull(controller) {
          controller.enqueue(body.slice(start, end))
          await new Promise((resolve) => setTimeout(resolve, 300)) // the piece is on its way
          if (end < body.length) controller.error(new Error('broken'))
          else controller.close()
        },
      })
      const headers = { 'content-length': String(body.length - start), etag: `"${version()}"`, 'access-control-expose-headers': 'etag' }
      return new HttpResponse(stream, { status: start ? 206 : 200, headers })
    }),
  )
}

const bytesAt = async (path: string) => new Uint8Array(await (await files.read(path)).arrayBuffer())

beforeEach(() => {
  ranges = []
})
afterEach(async () => {
  worker.resetHandlers()
  vi.restoreAllMocks()
  for (const path of await files.list(folder)) await files.delete(path)
})

test('a broken download goes on where it stopped, and replaces the older copy only when whole', async () => {
  const path = `${folder}/讲义.pdf`
  await files.write(path, '旧')
  serve({ piece: 120_000 })
  const seen: number[] = []
  let sizeBeforeEnd = 0
  const outcome = await downloads.toFile(url, path, {
    onProgress: async (received, total) => {
      seen.push(received / total)
      if (received < total) sizeBeforeEnd = await files.size(path)
    },
  })
  expect(outcome).toBe('done')
  expect(wishes()).toEqual([null, goingOn, goingOn, ...wishes().slice(3)])
  expect(sizeBeforeEnd).toBe(3)
  expect(await bytesAt(path)).toEqual(content)
  expect(seen.at(-1)).toBe(1)
  expect(seen).toEqual(seen.toSorted((a, b) => a - b))
})

test('starts over when the server can not go on, or has another version by now', async () => {
  serve({ piece: 200_000, version: () => Number(ranges.some(Boolean)) })
  expect(await downloads.toFile(url, `${folder}/a`)).toBe('done')
  expect(await bytesAt(`${folder}/a`)).toEqual(content)
  expect(wishes().slice(0, 4)).toEqual([null, goingOn, null, goingOn])
})

test('a download that failed is gone on with by the next call, under a new signature', async () => {
  serve({ piece: 100_000 })
  const first = downloads.toFile(url, `${folder}/b`)
  await vi.waitFor(() => expect(ranges).toHaveLength(1), patiently)
  worker.use(http.get('https://files.example/a/*', () => new HttpResponse(null, { status: 403 })))
  expect(await first).toBe('failed')
  expect(await files.exists(`${folder}/b`)).toBe(false)

  ranges = []
  serve()
  expect(await downloads.toFile(url.replace('=1', '=2'), `${folder}/b`)).toBe('done')
  expect(ranges).toEqual([goingOn])
  expect(await bytesAt(`${folder}/b`)).toEqual(content)
})

test('a cancelled, a refused and a stalled download leave the older copy', async () => {
  const path = `${folder}/c`
  await files.write(path, '旧')
  serve({ piece: 100_000 })
  const cancel = new AbortController()
  expect(await downloads.toFile(url, path, { signal: cancel.signal, onProgress: () => cancel.abort() })).toBe('cancelled')
  worker.use(http.get('https://files.example/a/*', () => new HttpResponse('<html>', { status: 404 })))
  expect(await downloads.toFile(url, path)).toBe('failed')
  worker.use(http.get('https://files.example/a/*', () => new Promise<never>(() => {})))
  expect(await downloads.toFile(url, path, { timeoutMs: 50 })).toBe('failed')
  expect(await files.size(path)).toBe(3)
})

test('in the background, tells each download by its id and hands a public one to the phone', async () => {
  const save = vi.spyOn(handOver, 'save').mockImplementation(() => {})
  serve()
  const updates: Record<string, number> = {}
  const forget = downloads.onUpdate(({ id, status }) => {
    updates[id] = status
  })
  const good = await downloads.enqueue({ url, dir: folder, name: 'd.pdf', toPublic: true })
  const bad = await downloads.enqueue({ url: 'https://files.example/b', dir: folder, name: '../e' })
  await vi.waitFor(() => expect(updates).toEqual({ [good]: statusComplete, [bad]: statusFailed }), patiently)
  expect(save).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ size: content.length }), 'd.pdf')
  forget()
})

test('the queue runs three at a time and fetches an address once for all who want it', async () => {
  serve()
  const toFile = ['1', '2', '3', '4', '5'].map((name) => downloads.add(`https://files.example/a/${name}`, `${folder}/${name}`))
  const again = downloads.add('https://files.example/a/5', `${folder}/5 again`)
  expect(again).toBe(toFile[4])
  expect(downloads.find('https://files.example/a/5')).toBe(again)
  await vi.waitFor(
    () => expect(toFile.map((task) => task.status)).toEqual(['downloading', 'downloading', 'downloading', 'queued', 'queued']),
    patiently,
  )
  await vi.waitFor(() => expect(toFile.every((task) => task.status === 'completed' && task.progress === 1)).toBe(true), patiently)
  expect(ranges).toHaveLength(5)
  expect(await bytesAt(`${folder}/5 again`)).toEqual(content)
  expect(downloads.add('https://files.example/a/5', `${folder}/5`)).not.toBe(again)
})
