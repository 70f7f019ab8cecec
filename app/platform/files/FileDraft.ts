import { util } from '../util'
import { draftsFolder, moveTo } from './disk'
import type { Order } from './writer.worker'
import Writer from './writer.worker?worker&inline'

let worker: Worker | undefined
let orders = 0
const waiting = new Map<number, { resolve(answer: number): void; reject(error: unknown): void }>()

function startWorker() {
  const started = new Writer()
  started.onmessage = ({ data: { id, answer, error } }) => {
    const { resolve, reject } = waiting.get(id)!
    waiting.delete(id)
    if (error) reject(error)
    else resolve(answer)
  }
  started.onerror = () => {
    for (const { reject } of waiting.values()) reject(new Error('The writer has stopped'))
    waiting.clear()
    worker = undefined
  }
  return started
}

function give(order: Order): Promise<number> {
  worker ??= startWorker()
  const id = ++orders
  return new Promise((resolve, reject) => {
    waiting.set(id, { resolve, reject })
    worker!.postMessage({ id, order }, order.task === 'write' ? [order.bytes.buffer] : [])
  })
}

/** A file that is being written. It appears under its path only when it is whole, and replaces an older copy in that moment. */
export class FileDraft {
  private constructor(
    private readonly name: string,
    public size: number,
  ) {}

  /** With a name, goes on where an earlier draft of that name broke off, unless that one is still being written. */
  static async open(name?: string): Promise<FileDraft> {
    if (name) {
      const size = await give({ task: 'open', name }).catch(() => -1)
      if (size >= 0) return new FileDraft(name, size)
    }
    const own = util.uuidV4()
    return new FileDraft(own, await give({ task: 'open', name: own }))
  }

  /** Takes the bytes over: their buffer is empty afterwards. */
  async append(bytes: Uint8Array<ArrayBuffer>) {
    const at = this.size
    this.size += bytes.length
    await give({ task: 'write', name: this.name, at, bytes })
  }

  async restart() {
    this.size = 0
    await give({ task: 'truncate', name: this.name, at: 0 })
  }

  /** Leaves it as it is, to be gone on with. */
  async close() {
    await give({ task: 'close', name: this.name })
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

  /** A few words kept beside the draft, for whoever goes on with it. */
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
