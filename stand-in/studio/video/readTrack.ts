import { type Box, boxesIn, find } from './boxes'
import type { Sample, Track } from './Track'

/** Length of a box's version and flags. */
const headLength = 4
const shapeLength = 44

const range = (count: number) => Array.from({ length: count }, (_, index) => index)

/** Reads the rows of a table, each with `width` numbers. */
function rowsOf(view: DataView, table: Box | undefined, width: number, head = headLength) {
  if (!table) return []
  const count = view.getUint32(table.start + head)
  const first = table.start + head + 4
  return range(count).map((row) => range(width).map((column) => view.getInt32(first + (row * width + column) * 4)))
}

/** Expands rows of [count, value] to single values. */
const expand = (rows: number[][]) => rows.flatMap(([count, value]) => Array<number>(count!).fill(value!))

function offsetsOf(view: DataView, tables: Box, sizes: number[]) {
  const long = find(view, ['co64'], tables)
  const chunks = long
    ? rowsOf(view, long, 2).map(([high, low]) => high! * 2 ** 32 + (low! >>> 0))
    : rowsOf(view, find(view, ['stco'], tables), 1).map(([at]) => at! >>> 0)
  const runs = rowsOf(view, find(view, ['stsc'], tables), 3)
  let sample = 0
  return chunks.flatMap((start, chunk) => {
    const [, count] = runs.findLast(([first]) => first! <= chunk + 1)!
    let at = start
    return range(count!).map(() => {
      const offset = at
      at += sizes[sample++] ?? 0
      return offset
    })
  })
}

/** Reads the samples of a file that was written in one piece. */
function wholeSamples(view: DataView, tables: Box): Sample[] {
  const sizeTable = find(view, ['stsz'], tables)!
  const oneSize = view.getUint32(sizeTable.start + headLength)
  const count = view.getUint32(sizeTable.start + headLength + 4)
  const sizes = oneSize ? Array<number>(count).fill(oneSize) : rowsOf(view, sizeTable, 1, headLength + 4).map(([size]) => size!)
  const offsets = offsetsOf(view, tables, sizes)
  const durations = expand(rowsOf(view, find(view, ['stts'], tables), 2))
  const delays = expand(rowsOf(view, find(view, ['ctts'], tables), 2))
  const keys = find(view, ['stss'], tables)
  const keyNumbers = new Set(rowsOf(view, keys, 1).map(([number]) => number))
  return sizes.map((size, index) => ({
    at: offsets[index]!,
    size,
    duration: durations[index] ?? 0,
    delay: delays[index] ?? 0,
    isKey: !keys || keyNumbers.has(index + 1),
  }))
}

/** Reads the samples of a file that was written during the recording. Each fragment has a table of its own. */
function fragmentSamples(view: DataView, id: number): Sample[] {
  const usual = boxesIn(view, find(view, ['moov', 'mvex'])).find(({ name, start }) => name === 'trex' && view.getUint32(start + 4) === id)
  const [usualDuration, usualSize, usualFlags] = usual ? [12, 16, 20].map((at) => view.getUint32(usual.start + at)) : [0, 0, 0]
  return boxesIn(view)
    .filter(({ name }) => name === 'moof')
    .flatMap((fragment) =>
      boxesIn(view, fragment)
        .filter((part) => part.name === 'traf' && view.getUint32(find(view, ['tfhd'], part)!.start + 4) === id)
        .flatMap((part) => {
          const head = find(view, ['tfhd'], part)!
          const flags = view.getUint32(head.start)
          let at = head.start + 8
          const next = (flag: number, size: number, otherwise: number) => {
            if (!(flags & flag)) return otherwise
            at += size
            return size === 8 ? Number(view.getBigUint64(at - 8)) : view.getUint32(at - 4)
          }
          const base = next(0x1, 8, fragment.start - 8)
          next(0x2, 4, 0)
          const defaults = [next(0x8, 4, usualDuration!), next(0x10, 4, usualSize!), next(0x20, 4, usualFlags!)]
          return boxesIn(view, part)
            .filter(({ name }) => name === 'trun')
            .flatMap((run) => runSamples(view, run, base, defaults))
        }),
    )
}

function runSamples(view: DataView, run: Box, base: number, [usualDuration, usualSize, usualFlags]: number[]): Sample[] {
  const flags = view.getUint32(run.start)
  const count = view.getUint32(run.start + 4)
  let at = run.start + 8
  const next = (flag: number, otherwise: number) => {
    if (!(flags & flag)) return otherwise
    at += 4
    return view.getInt32(at - 4)
  }
  let offset = base + next(0x1, 0)
  const firstFlags = next(0x4, usualFlags!)
  return range(count).map((index) => {
    const duration = next(0x100, usualDuration!)
    const size = next(0x200, usualSize!)
    const isKey = !(next(0x400, index ? usualFlags! : firstFlags) & 0x10000)
    offset += size
    return { at: offset - size, size, duration, delay: next(0x800, 0), isKey }
  })
}

/** Reads the video or the sound of an MP4 file. Returns undefined if there is none. */
export function readTrack(file: Uint8Array, kind: 'vide' | 'soun'): Track | undefined {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength)
  const video = find(view, ['moov'])
  const track =
    video &&
    boxesIn(view, video).find(({ name, ...inner }) => {
      const handler = name === 'trak' && find(view, ['mdia', 'hdlr'], { name, ...inner })
      return handler && String.fromCharCode(...file.subarray(handler.start + 8, handler.start + 12)) === kind
    })
  if (!track) return undefined
  const head = find(view, ['tkhd'], track)!
  const time = find(view, ['mdia', 'mdhd'], track)!
  const tables = find(view, ['mdia', 'minf', 'stbl'], track)!
  const description = find(view, ['stsd'], tables)!
  /** Position after the two timestamps with which `tkhd` and `mdhd` begin. They are longer in version 1. */
  const afterTimestamps = ({ start }: Box) => start + (file[start] === 1 ? 20 : 12)
  const whole = wholeSamples(view, tables)
  return {
    unitsPerSecond: view.getUint32(afterTimestamps(time)),
    description: file.slice(description.start, description.end),
    shape: file.slice(head.end - shapeLength, head.end),
    samples: whole.length ? whole : fragmentSamples(view, view.getUint32(afterTimestamps(head))),
  }
}
