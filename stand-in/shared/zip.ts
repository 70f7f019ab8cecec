import { checksum } from './checksum'

export interface ArchivedFile {
  name: string
  content: Uint8Array<ArrayBuffer>
}

/** Encodes numbers as in ZIP files, each with its size in bytes. */
function pack(...values: [value: number, size: 2 | 4][]) {
  const bytes = new Uint8Array(values.reduce((sum, [, size]) => sum + size, 0))
  const view = new DataView(bytes.buffer)
  let at = 0
  for (const [value, size] of values) {
    if (size === 2) view.setUint16(at, value, true)
    else view.setUint32(at, value, true)
    at += size
  }
  return bytes
}

/** Creates an uncompressed ZIP file. */
export function zip(files: ArchivedFile[]): Blob {
  const body: Uint8Array<ArrayBuffer>[] = []
  const directory: Uint8Array<ArrayBuffer>[] = []
  let at = 0
  for (const { name: fileName, content } of files) {
    const name = new TextEncoder().encode(fileName)
    const facts = pack(
      [20, 2], // version
      [0x800, 2], // the name is UTF-8
      [0, 2], // stored, not compressed
      [0, 2], // time
      [0x21, 2], // 1 January 1980
      [checksum(content), 4],
      [content.length, 4],
      [content.length, 4],
      [name.length, 2],
      [0, 2],
    )
    directory.push(pack([0x02014b50, 4], [20, 2]), facts, pack([0, 2], [0, 2], [0, 2], [0, 4], [at, 4]), name)
    body.push(pack([0x04034b50, 4]), facts, name, content)
    at += 4 + facts.length + name.length + content.length
  }
  const directorySize = directory.reduce((sum, { length }) => sum + length, 0)
  const end = pack([0x06054b50, 4], [0, 2], [0, 2], [files.length, 2], [files.length, 2], [directorySize, 4], [at, 4], [0, 2])
  return new Blob([...body, ...directory, end], { type: 'application/zip' })
}
