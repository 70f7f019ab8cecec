import { checksum } from './checksum'

export interface ArchivedFile {
  name: string
  content: Uint8Array<ArrayBuffer>
}

/** Encodes numbers as in ZIP files, each with its size in bytes. */
function packNumbers(...values: [value: number, size: 2 | 4][]) {
  const bytes = new Uint8Array(values.reduce((sum, [, size]) => sum + size, 0))
  const view = new DataView(bytes.buffer)
  let offset = 0
  for (const [value, size] of values) {
    if (size === 2) view.setUint16(offset, value, true)
    else view.setUint32(offset, value, true)
    offset += size
  }
  return bytes
}

/** Creates an uncompressed ZIP file. */
export function zip(files: ArchivedFile[]): Blob {
  const body: Uint8Array<ArrayBuffer>[] = []
  const directory: Uint8Array<ArrayBuffer>[] = []
  let offset = 0
  for (const { name: fileName, content } of files) {
    const nameBytes = new TextEncoder().encode(fileName)
    const entryFields = packNumbers(
      [20, 2], // unpacking needs ZIP version 2.0
      [0x800, 2], // the name is UTF-8
      [0, 2], // stored, not compressed
      [0, 2], // last changed at 0:00
      [0x21, 2], // last changed on 1 January 1980
      [checksum(content), 4],
      [content.length, 4],
      [content.length, 4],
      [nameBytes.length, 2],
      [0, 2],
    )
    directory.push(packNumbers([0x02014b50, 4], [20, 2]), entryFields, packNumbers([0, 2], [0, 2], [0, 2], [0, 4], [offset, 4]), nameBytes)
    body.push(packNumbers([0x04034b50, 4]), entryFields, nameBytes, content)
    offset += 4 + entryFields.length + nameBytes.length + content.length
  }
  const directorySize = directory.reduce((sum, { length }) => sum + length, 0)
  const endRecord = packNumbers(
    [0x06054b50, 4],
    [0, 2],
    [0, 2],
    [files.length, 2],
    [files.length, 2],
    [directorySize, 4],
    [offset, 4],
    [0, 2],
  )
  return new Blob([...body, ...directory, endRecord], { type: 'application/zip' })
}
