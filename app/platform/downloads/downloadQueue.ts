import { files } from '../files'
import { Signal } from '../signal'
import { downloadToFile } from './downloadToFile'

export type TaskStatus = 'queued' | 'downloading' | 'completed' | 'failed' | 'paused' | 'canceled'

export class DownloadTask {
  status: TaskStatus = 'queued'
  /** From 0 to 1. */
  progress = 0
  /** Where the file is saved. The same URL can be requested for several paths. */
  readonly paths = new Set<string>()
  private readonly changed = new Signal<DownloadTask>()
  onChange = this.changed.on

  constructor(
    private readonly url: string,
    private readonly signal?: AbortSignal,
  ) {}

  get isRunning() {
    return (this.status === 'queued' || this.status === 'downloading') && !this.signal?.aborted
  }

  async run() {
    if (this.signal?.aborted) return this.change('canceled')
    this.change('downloading')
    const [path] = this.paths
    const outcome = await downloadToFile(this.url, path!, {
      signal: this.signal,
      onProgress: (received, total) => this.change('downloading', total > 0 ? Math.min(received / total, 1) : 0),
    })
    if (outcome === 'cancelled') return this.change('canceled')
    const isSaved = outcome === 'done' && (await this.copyFrom(path!))
    this.change(isSaved ? 'completed' : 'failed', isSaved ? 1 : this.progress)
  }

  /** Copies the downloaded file to the other `paths`. */
  private async copyFrom(path: string): Promise<boolean> {
    try {
      for (const otherPath of this.paths) if (otherPath !== path) await files.write(otherPath, await files.read(path))
      return true
    } catch {
      return false
    }
  }

  private change(status: TaskStatus, progress = this.progress) {
    this.status = status
    this.progress = progress
    this.changed.fire(this)
  }
}

const tasks = new Map<string, DownloadTask>()
const queue: DownloadTask[] = []
let freeSlots = 3

async function startNext() {
  const task = freeSlots > 0 && queue.shift()
  if (!task) return
  freeSlots--
  try {
    await task.run()
  } finally {
    freeSlots++
    void startNext()
  }
}

/** Runs three downloads at a time. A URL that is queued or loading is not loaded twice. */
export const downloadQueue = {
  find: (url: string) => tasks.get(url) ?? null,

  /** `signal` cancels the download, even while it is queued, but not one that an earlier call has added. */
  add(url: string, path: string, signal?: AbortSignal): DownloadTask {
    const earlierTask = tasks.get(url)
    const task = earlierTask?.isRunning ? earlierTask : new DownloadTask(url, signal)
    task.paths.add(path)
    if (task !== earlierTask) {
      tasks.set(url, task)
      queue.push(task)
      queueMicrotask(startNext) // so that the caller can add a listener first
    }
    return task
  },
}
