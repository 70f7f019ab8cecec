import { util } from '../util'
import { draftsFolder, moveTo } from './disk'
import type { WriterCommand } from './writer.worker'
import Writer from './writer.worker?worker&inline'

let worker: Worker | undefined
let lastID = 0
const pendingOrders = new Map<number, { resolve(answer: number): void; reject(error: unknown): void }>()

function startWorker() {
  const started = new Writer()
  started.onmessage = ({ data: { id, answer, error } }) => {
    const { resolve, reject } = pendingOrders.get(id)!
    pendingOrders.delete(id)
    if (error) reject(error)
    else resolve(answer)
  }
  started.onerror = () => {
    for (const { reject } of pendingOrders.values()) reject(new Error('The writer has stopped'))
    pendingOrders.clear()
    worker = undefined
  }
  return started
}

function sendOrder(command: WriterCommand): Promise<number> {
  worker ??= startWorker()
  const id = ++lastID
  return new Promise((resolve, reject) => {
    pendingOrders.set(id, { resolve, reject })
    worker!.postMessage({ id, order: command }, command.task === 'write' ? [command.bytes.buffer] : [])
  })
}

/** A file that is being written. It appears at its path only when it is complete, and then replaces an older copy at once. */
export class FileDraft {
  private constructor(
    private readonly name: string,
    public size: number,
  ) {}

  /** With a name, resumes an earlier draft of that name, unless it is still being written. */
  static async open(name?: string): Promise<FileDraft> {
    if (name) {
      const size = await sendOrder({ task: 'open', name }).catch(() => -1)
      if (size >= 0) return new FileDraft(name, size)
    }
    const own = util.uuidV4()
    return new FileDraft(own, await sendOrder({ task: 'open', name: own }))
  }

  /** Transfers the buffer of `bytes` to the worker, so it is empty afterwards. */
  async append(bytes: Uint8Array<ArrayBuffer>) {
    const at = this.size
    this.size += bytes.length
    await sendOrder({ task: 'write', name: this.name, at, bytes })
  }

  async restart() {
    this.size = 0
    await sendOrder({ task: 'truncate', name: this.name, at: 0 })
  }

  /** Keeps the draft, so that it can be resumed. */
  async close() {
    await sendOrder({ task: 'close', name: this.name })
  }

  async finish(path: string) {
    await this.close()
    await moveTo(await (await draftsFolder()).getFileHandle(this.name), path)
    await this.removeNote()
  }

  async discard() {
    await this.close()
    await (await draftsFolder()).removeEntry(this.name)
    await this.removeNote()
  }

  /** A text that is stored with the draft, for resuming it. */
  async note(): Promise<string> {
    const file = await (await draftsFolder()).getFileHandle(`${this.name}.note`).catch(() => null)
    return (await file?.getFile())?.text() ?? ''
  }

  async setNote(text: string) {
    const file = await (await draftsFolder()).getFileHandle(`${this.name}.note`, { create: true })
    const stream = await file.createWritable()
    await stream.write(text)
    await stream.close()
  }

  private async removeNote() {
    await (await draftsFolder()).removeEntry(`${this.name}.note`).catch(() => {})
  }
}
