import { draftsFolder } from './disk'

// Writes drafts in a worker, because only there can files be written in place.

interface OpenFile {
  getSize(): number
  truncate(size: number): void
  write(bytes: ArrayBufferView, options: { at: number }): number
  close(): void
}

export type WriterCommand =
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

async function runCommand(command: WriterCommand): Promise<number> {
  if (command.task === 'open') return open(command.name)
  const file = openFiles.get(command.name)
  if (!file && command.task === 'close') return 0 // the file is already closed
  if (!file) throw new Error('The draft is not open')
  if (command.task === 'write') {
    const writtenBytes = file.write(command.bytes, { at: command.at })
    // If the phone is nearly full, Chromium returns a larger number than was requested.
    if (writtenBytes !== command.bytes.length) throw new Error('The disk is full')
    return writtenBytes
  }
  if (command.task === 'truncate') file.truncate(command.at)
  else {
    file.close()
    openFiles.delete(command.name)
  }
  return 0
}

self.onmessage = async ({ data: { id, command } }: MessageEvent<{ id: number; command: WriterCommand }>) => {
  try {
    self.postMessage({ id, result: await runCommand(command) })
  } catch (error) {
    self.postMessage({ id, error })
  }
}
