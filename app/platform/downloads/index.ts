import { files } from '../files'
import { fileExport } from '../files/fileExport'
import { Signal } from '../signal'
import { util } from '../util'
import { downloadQueue } from './downloadQueue'
import { downloadToFile } from './downloadToFile'

export type { DownloadTask } from './downloadQueue'

export interface BackgroundDownload {
  url: string
  dir: string
  name: string
  headers?: Record<string, string>
  /** Also saves a copy in the phone's download folder. */
  toPublic?: boolean
  timeoutMs?: number
  signal?: AbortSignal
}

const statusRunning = 2
export const statusComplete = 3
export const statusFailed = 4
export const statusCancelled = 5

const updates = new Signal<{ id: string; status: number; percent: number }>()

async function download(id: string, { url, dir, name, headers, toPublic, timeoutMs = 15_000, signal }: BackgroundDownload) {
  const path = `${dir}/${name}`
  let percent = 0
  const onProgress = (received: number, total: number) => {
    const newPercent = total > 0 ? Math.floor((received / total) * 100) : 0
    if (newPercent > percent && newPercent < 100) updates.fire({ id, status: statusRunning, percent: newPercent })
    percent = newPercent
  }
  const outcome = await downloads.toFile(url, path, { headers, timeoutMs, signal, onProgress })
  if (outcome === 'done' && toPublic) fileExport.save(await files.read(path), name)
  updates.fire({ id, status: { done: statusComplete, failed: statusFailed, cancelled: statusCancelled }[outcome], percent })
}

export const downloads = {
  toFile: downloadToFile,

  /** Resolves to an id before the download starts. `onUpdate` reports its progress. */
  async enqueue(task: BackgroundDownload): Promise<string> {
    const id = util.uuidV4()
    setTimeout(() => download(id, task)) // so that the caller gets the id before the first update
    return id
  },
  onUpdate: updates.on,

  add: downloadQueue.add,
  find: downloadQueue.find,
}
