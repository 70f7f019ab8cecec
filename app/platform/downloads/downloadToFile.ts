import { parentFolderOf } from '../files/disk'
import { FileDraft } from '../files/FileDraft'
import { startIdleTimeout } from '../wait'

interface Transfer {
  headers?: Record<string, string>
  /** `total` is -1 if unknown. Both are equal only when the file is complete and at its path. */
  onProgress?: (received: number, total: number) => void
  /** Longest time without progress. */
  timeoutMs?: number
  signal?: AbortSignal
}

/** The server refused the request. A retry would not help. */
class Refusal extends Error {}

/** Identifies a version of the file on the server. */
interface Version {
  total: number
  etag: string
  modified: string
}

function versionIn({ headers, status }: Response, start: number): Version {
  const restBytes = Number(headers.get('content-length') || -1)
  const total = status === 206 ? Number(headers.get('content-range')?.split('/')[1]) || start + restBytes : restBytes
  return { total, etag: headers.get('etag') ?? '', modified: headers.get('last-modified') ?? '' }
}

const isSameVersion = (a: Version, b: Version) =>
  a.total === b.total && a.etag === b.etag && a.modified === b.modified && (a.total > 0 || Boolean(a.etag || a.modified))

/** Requests the rest of the file, or the whole file if the server doesn't support ranges or has another version by now. */
async function requestRest(url: string, draft: FileDraft, headers: Record<string, string>, signal: AbortSignal) {
  const note = draft.size ? await draft.note() : ''
  if (note) {
    const response = await fetch(url, { headers: { ...headers, Range: `bytes=${draft.size}-` }, signal, cache: 'no-store' })
    const version = versionIn(response, draft.size)
    if (response.status === 206 && isSameVersion(version, JSON.parse(note))) return { response, total: version.total }
    if (response.status !== 206 && response.status !== 416) return startOver(response, draft)
    await response.body?.cancel()
  }
  return startOver(await fetch(url, { headers, signal, cache: 'no-store' }), draft)
}

async function startOver(response: Response, draft: FileDraft) {
  if (response.status >= 500) throw new TypeError(response.statusText)
  if (!response.ok) throw new Refusal(response.statusText)
  const version = versionIn(response, 0)
  await draft.restart()
  await draft.setNote(JSON.stringify(version))
  return { response, total: version.total }
}

/** Downloads over one connection. Resolves to the total size, or -1 if unknown. */
async function receive(url: string, draft: FileDraft, { headers = {}, onProgress, timeoutMs = 60_000, signal }: Transfer): Promise<number> {
  const stallController = new AbortController()
  const { reportProgress, stop } = startIdleTimeout(timeoutMs, () => stallController.abort())
  try {
    const { response, total } = await requestRest(
      url,
      draft,
      headers,
      signal ? AbortSignal.any([signal, stallController.signal]) : stallController.signal,
    )
    const reader = response.body?.getReader()
    for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
      stop()
      await draft.append(part.value)
      if (draft.size !== total) onProgress?.(draft.size, total)
      reportProgress()
    }
    return total
  } finally {
    stop()
  }
}

/** Delays before each retry. They end early when the device is back online. */
const retryDelaysMs = [500, 1000, 2000, 4000, 8000]

function waitForRetry(ms: number, signal?: AbortSignal): Promise<unknown> {
  const { promise, resolve } = Promise.withResolvers<unknown>()
  const listenerController = new AbortController()
  setTimeout(resolve, ms)
  window.addEventListener('online', resolve, { signal: listenerController.signal })
  signal?.addEventListener('abort', resolve, { signal: listenerController.signal })
  return promise.finally(() => listenerController.abort())
}

const isInterruption = (error: unknown) => error instanceof TypeError || (error as Error).name === 'AbortError'

/** Resumes after each interruption. Fails after five retries without new data, or at once if the server has never responded. */
async function receiveAll(url: string, draft: FileDraft, transfer: Transfer): Promise<number> {
  let maxSize = draft.size
  let failures = 0
  while (true) {
    try {
      return await receive(url, draft, transfer)
    } catch (error) {
      if (draft.size > maxSize) failures = 0
      maxSize = Math.max(maxSize, draft.size)
      const delayMs = retryDelaysMs[failures++]
      const hasResponded = Boolean(await draft.note())
      if (transfer.signal?.aborted || !isInterruption(error) || !hasResponded || !delayMs) throw error
      await waitForRetry(delayMs, transfer.signal)
    }
  }
}

/**
 * Downloads a URL to a file. Interrupted downloads are resumed automatically, and failed ones by the next call for the same file.
 */
export async function downloadToFile(url: string, path: string, transfer: Transfer = {}): Promise<'done' | 'failed' | 'cancelled'> {
  const { signal, onProgress } = transfer
  let draft: FileDraft | undefined
  try {
    await parentFolderOf(path, true)
    draft = await FileDraft.open(encodeURIComponent(`${path} ${url.split('?')[0]}`))
    const total = await receiveAll(url, draft, transfer)
    signal?.throwIfAborted()
    await draft.finish(path)
    onProgress?.(draft.size, total < 0 ? total : draft.size)
    return 'done'
  } catch (error) {
    const canResume = isInterruption(error) || error instanceof Refusal // other errors, such as a full disk, discard the draft
    const cleanup = draft?.size && canResume && !signal?.aborted ? draft.close() : draft?.discard()
    await cleanup?.catch(() => {}) // if this fails, `deleteOldTempFiles` deletes the draft later
    return signal?.aborted ? 'cancelled' : 'failed'
  }
}
