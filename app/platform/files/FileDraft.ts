import { util } from '../util'
import { draftsFolder, moveTo } from './disk'
import type { WriterCommand } from './writer.worker'
import Writer from './writer.worker?worker&inline'

let worker: Worker | undefined
let lastID = 0
const pendingCommands = new Map<number, { resolve(result: number): void; reject(error: unknown): void }>()

function startWorker() {
  const newWorker = new Writer()
  newWorker.onmessage = ({ data: { id, result, error } }) => {
    const { resolve, reject } = pendingCommands.get(id)!
    pendingCommands.delete(id)
    if (error) reject(error)
    else resolve(result)
  }
  newWorker.onerror = () => {
    for (const { reject } of pendingCommands.values()) reject(new Error('The writer has stopped'))
    pendingCommands.clear()
    worker = undefined
  }
  return newWorker
}

function sendCommand(command: WriterCommand): Promise<number> {
  worker ??= startWorker()
  const id = ++lastID
  return new Promise((resolve, reject) => {
    pendingCommands.set(id, { resolve, reject })
    worker!.postMessage({ id, command }, command.task === 'write' ? [command.bytes.buffer] : [])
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
      const size = await sendCommand({ task: 'open', name }).catch(() => -1)
      if (size >= 0) return new FileDraft(name, size)
    }
    const ownName = util.uuidV4()
    return new FileDraft(ownName, await sendCommand({ task: 'open', name: ownName }))
  }

  /** Transfers the buffer of `bytes` to the worker, so it is empty afterwards. */
  async append(bytes: Uint8Array<ArrayBuffer>) {
    const offset = this.size
    this.size += bytes.length
    await sendCommand({ task: 'write', name: this.name, at: offset, bytes })
  }

  async restart() {
    this.size = 0
    await sendCommand({ task: 'truncate', name: this.name, at: 0 })
  }

  /** Keeps the draft, so that it can be resumed. */
  async close() {
    await sendCommand({ task: 'close', name: this.name })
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
