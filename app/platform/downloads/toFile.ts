import { parentOf } from '../files/disk'
import { FileDraft } from '../files/FileDraft'
import { watchStandstill } from '../wait'

interface Transfer {
  headers?: Record<string, string>
  /** The total is -1 while unknown. Both are equal only when the file stands whole at its path. */
  onProgress?: (received: number, total: number) => void
  /** How long nothing may move. */
  timeoutMs?: number
  signal?: AbortSignal
}

/** The server's own answer; trying again soon would bring the same. */
class Refusal extends Error {}

/** What tells one version of a file from the next. */
interface Version {
  total: number
  etag: string
  modified: string
}

function versionIn({ headers, status }: Response, start: number): Version {
  const rest = Number(headers.get('content-length') || -1)
  const total = status === 206 ? Number(headers.get('content-range')?.split('/')[1]) || start + rest : rest
  return { total, etag: headers.get('etag') ?? '', modified: headers.get('last-modified') ?? '' }
}

const isSame = (a: Version, b: Version) =>
  a.total === b.total && a.etag === b.etag && a.modified === b.modified && (a.total > 0 || Boolean(a.etag || a.modified))

/** Asks for what the draft lacks, or for the whole file when the server can't go on or has another version by now. */
async function ask(url: string, draft: FileDraft, headers: Record<string, string>, signal: AbortSignal) {
  const note = draft.size ? await draft.note() : ''
  if (note) {
    const answer = await fetch(url, { headers: { ...headers, Range: `bytes=${draft.size}-` }, signal, cache: 'no-store' })
    const version = versionIn(answer, draft.size)
    if (answer.status === 206 && isSame(version, JSON.parse(note))) return { answer, total: version.total }
    if (answer.status !== 206 && answer.status !== 416) return startOver(answer, draft)
    await answer.body?.cancel()
  }
  return startOver(await fetch(url, { headers, signal, cache: 'no-store' }), draft)
}

async function startOver(answer: Response, draft: FileDraft) {
  if (answer.status >= 500) throw new TypeError(answer.statusText)
  if (!answer.ok) throw new Refusal(answer.statusText)
  const version = versionIn(answer, 0)
  await draft.restart()
  await draft.setNote(JSON.stringify(version))
  return { answer, total: version.total }
}

/** Takes what comes on one connection. Answers how much there is in all; -1 when the server does not say. */
async function receive(url: string, draft: FileDraft, { headers = {}, onProgress, timeoutMs = 60_000, signal }: Transfer): Promise<number> {
  const stall = new AbortController()
  const { moved, stop } = watchStandstill(timeoutMs, () => stall.abort())
  try {
    const { answer, total } = await ask(url, draft, headers, signal ? AbortSignal.any([signal, stall.signal]) : stall.signal)
    const reader = answer.body?.getReader()
    for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
      stop()
      await draft.append(part.value)
      if (draft.size !== total) onProgress?.(draft.size, total)
      moved()
    }
    return total
  } finally {
    stop()
  }
}

/** The connection may be back at any moment: a tunnel, a lift. */
const pauses = [500, 1000, 2000, 4000, 8000]

function pause(ms: number, signal?: AbortSignal): Promise<unknown> {
  const { promise, resolve } = Promise.withResolvers<unknown>()
  const over = new AbortController()
  setTimeout(resolve, ms)
  window.addEventListener('online', resolve, { signal: over.signal })
  signal?.addEventListener('abort', resolve, { signal: over.signal })
  return promise.finally(() => over.abort())
}

const isBreak = (error: unknown) => error instanceof TypeError || (error as Error).name === 'AbortError'

/** Goes on after each break, for as long as something comes. */
async function receiveAll(url: string, draft: FileDraft, transfer: Transfer): Promise<number> {
  let furthest = draft.size
  let breaks = 0
  while (true) {
    try {
      return await receive(url, draft, transfer)
    } catch (error) {
      if (draft.size > furthest) breaks = 0
      furthest = Math.max(furthest, draft.size)
      const wait = pauses[breaks++]
      const hasAnswered = Boolean(await draft.note())
      if (transfer.signal?.aborted || !isBreak(error) || !hasAnswered || !wait) throw error
      await pause(wait, transfer.signal)
    }
  }
}

/**
 * Fetches an address into a file. A transfer that breaks off goes on by itself, and, when it has failed for good,
 * with the next call for the same file.
 */
export async function toFile(url: string, path: string, transfer: Transfer = {}): Promise<'done' | 'failed' | 'cancelled'> {
  const { signal, onProgress } = transfer
  let draft: FileDraft | undefined
  try {
    await parentOf(path, true)
    draft = await FileDraft.open(encodeURIComponent(`${path} ${url.split('?')[0]}`))
    const total = await receiveAll(url, draft, transfer)
    signal?.throwIfAborted()
    await draft.finish(path)
    onProgress?.(draft.size, total < 0 ? total : draft.size)
    return 'done'
  } catch (error) {
    const canGoOn = isBreak(error) || error instanceof Refusal // unlike a full disk
    const leaving = draft?.size && canGoOn && !signal?.aborted ? draft.close() : draft?.discard()
    await leaving?.catch(() => {}) // what is left of it goes with the old drafts
    return signal?.aborted ? 'cancelled' : 'failed'
  }
}
