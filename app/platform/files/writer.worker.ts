import { draftsFolder } from './disk'

// Writes drafts in a worker, because only there can files be written in place.

interface OpenFile {
  getSize(): number
  truncate(size: number): void
  write(bytes: ArrayBufferView, options: { at: number }): number
  close(): void
}

export type Order =
  | { task: 'open'; name: string }
  | { task: 'write'; name: string; at: number; bytes: Uint8Array<ArrayBuffer> }
  | { task: 'truncate'; name: string; at: number }
  | { task: 'close'; name: string }

const openFiles = new Map<string, OpenFile>()

async function open(name: string): Promise<number> {
  const handle = (await (await draftsFolder()).getFileHandle(name, { create: true })) as FileSystemFileHandle & {
    createSyncAccessHandle(): Promise<OpenFile>
  }
  const file = await handle.createSyncAccessHandle()
  openFiles.set(name, file)
  return file.getSize()
}

async function carryOut(order: Order): Promise<number> {
  if (order.task === 'open') return open(order.name)
  const file = openFiles.get(order.name)
  if (!file && order.task === 'close') return 0 // it is already closed
  if (!file) throw new Error('The draft is not open')
  if (order.task === 'write') {
    const written = file.write(order.bytes, { at: order.at })
    // If the phone is nearly full, Chromium returns a larger number than was requested.
    if (written !== order.bytes.length) throw new Error('The disk is full')
    return written
  }
  if (order.task === 'truncate') file.truncate(order.at)
  else {
    file.close()
    openFiles.delete(order.name)
  }
  return 0
}

self.onmessage = async ({ data: { id, order } }: MessageEvent<{ id: number; order: Order }>) => {
  try {
    self.postMessage({ id, answer: await carryOut(order) })
  } catch (error) {
    self.postMessage({ id, error })
  }
}
