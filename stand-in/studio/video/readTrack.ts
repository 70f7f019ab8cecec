/*
 * Reads one track of an MP4 file into a list of samples with positions, sizes and times, leaving
 * the media bytes where they are. The track is chosen by its handler type. Its samples come from
 * the tables in the `moov` box, and if these are empty, from the `moof` fragments that recorders
 * write as they go. Codec description and picture shape are copied as raw bytes, so that they can
 * be put into another file unchanged.
 */
import { type Box, boxesIn, find } from './boxes'
import type { Sample, Track } from './Track'

/** Length of a box's version and flags. */
const headLength = 4
/**
 * The matrix takes 36 bytes, width and height four each.
 */
const shapeLength = 44

const range = (count: number) => Array.from({ length: count }, (_, index) => index)

/** Reads the rows of a table, each with `width` numbers. */
function rowsOf(view: DataView, table: Box | undefined, width: number, head = headLength) {
  // An absent table counts as empty, which optional ones like `ctts` rely on.
  if (!table) return []
  const count = view.getUint32(table.start + head)
  const firstRow = table.start + head + 4
  // Numbers are read as signed because delays can be negative. Callers turn positions back into
  // unsigned ones with `>>> 0`.
  return range(count).map((row) => range(width).map((column) => view.getInt32(firstRow + (row * width + column) * 4)))
}

/** Expands rows of [count, value] to single values. */
const expand = (rows: number[][]) => rows.flatMap(([count, value]) => Array<number>(count!).fill(value!))

function offsetsOf(view: DataView, tables: Box, sizes: number[]) {
  const longTable = find(view, ['co64'], tables)
  const chunks = longTable
    ? rowsOf(view, longTable, 2).map(([high, low]) => high! * 2 ** 32 + (low! >>> 0))
    : rowsOf(view, find(view, ['stco'], tables), 1).map(([offset]) => offset! >>> 0)
  const runs = rowsOf(view, find(view, ['stsc'], tables), 3)
  let sampleIndex = 0
  return chunks.flatMap((start, chunk) => {
    // A row is valid from its first chunk until the next row starts. With the rows [1, 3, 1] and
    // [3, 2, 1], chunks 1 and 2 have three samples each, and later ones have two.
    const [, count] = runs.findLast(([firstChunk]) => firstChunk! <= chunk + 1)!
    let nextOffset = start
    return range(count!).map(() => {
      const offset = nextOffset
      // Samples of a chunk lie next to each other: sizes 10 and 20 in a chunk at 100 give the
      // positions 100 and 110. The index runs on across chunks, so they must be handled in order.
      nextOffset += sizes[sampleIndex++] ?? 0
      return offset
    })
  })
}

/** Reads the samples of a file that was written in one piece. */
function wholeSamples(view: DataView, tables: Box): Sample[] {
  const sizeTable = find(view, ['stsz'], tables)!
  const commonSize = view.getUint32(sizeTable.start + headLength)
  const count = view.getUint32(sizeTable.start + headLength + 4)
  // A common size other than zero replaces the table of sizes.
  const sizes = commonSize ? Array<number>(count).fill(commonSize) : rowsOf(view, sizeTable, 1, headLength + 4).map(([size]) => size!)
  const offsets = offsetsOf(view, tables, sizes)
  const durations = expand(rowsOf(view, find(view, ['stts'], tables), 2))
  const delays = expand(rowsOf(view, find(view, ['ctts'], tables), 2))
  // Without this table, every sample is a key frame.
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
  const defaultsBox = boxesIn(view, find(view, ['moov', 'mvex'])).find(
    ({ name, start }) => name === 'trex' && view.getUint32(start + 4) === id,
  )
  // These values apply where neither the fragment nor the run gives its own.
  const [defaultDuration, defaultSize, defaultFlags] = defaultsBox
    ? [12, 16, 20].map((offset) => view.getUint32(defaultsBox.start + offset))
    : [0, 0, 0]
  return boxesIn(view)
    .filter(({ name }) => name === 'moof')
    .flatMap((fragment) =>
      boxesIn(view, fragment)
        .filter((part) => part.name === 'traf' && view.getUint32(find(view, ['tfhd'], part)!.start + 4) === id)
        .flatMap((part) => {
          const head = find(view, ['tfhd'], part)!
          const flags = view.getUint32(head.start)
          let position = head.start + 8
          // Optional fields are stored without gaps in the order of their flags. Each call moves
          // the position only if its field is present, so the calls must keep this order, and a
          // field that isn't needed must still be read.
          const readField = (flag: number, size: number, fallback: number) => {
            if (!(flags & flag)) return fallback
            position += size
            return size === 8 ? Number(view.getBigUint64(position - 8)) : view.getUint32(position - 4)
          }
          // Without an explicit base, positions count from the start of the `moof` box, 8 bytes
          // before its content.
          const base = readField(0x1, 8, fragment.start - 8)
          readField(0x2, 4, 0)
          const defaults = [readField(0x8, 4, defaultDuration!), readField(0x10, 4, defaultSize!), readField(0x20, 4, defaultFlags!)]
          return boxesIn(view, part)
            .filter(({ name }) => name === 'trun')
            .flatMap((run) => runSamples(view, run, base, defaults))
        }),
    )
}

/**
 * Reads one run of samples, whose optional fields follow each other as in the fragment header. The
 * fields for the whole run come first, then those of each sample in the order duration, size,
 * flags, delay.
 */
function runSamples(view: DataView, run: Box, base: number, [defaultDuration, defaultSize, defaultFlags]: number[]): Sample[] {
  const flags = view.getUint32(run.start)
  const count = view.getUint32(run.start + 4)
  let position = run.start + 8
  const readField = (flag: number, fallback: number) => {
    if (!(flags & flag)) return fallback
    position += 4
    return view.getInt32(position - 4)
  }
  let offset = base + readField(0x1, 0)
  const firstFlags = readField(0x4, defaultFlags!)
  return range(count).map((index) => {
    const duration = readField(0x100, defaultDuration!)
    const size = readField(0x200, defaultSize!)
    // Flags of the sample itself win. Otherwise the first sample uses the special flags of the run
    // and the others use the defaults. The bit 0x10000 marks a sample that depends on others.
    const isKey = !(readField(0x400, index ? defaultFlags! : firstFlags) & 0x10000)
    // The sum of the sizes so far gives the start of the next sample: with an offset of 500 and
    // sizes 30 and 40, the samples start at 500 and 530.
    offset += size
    return { at: offset - size, size, duration, delay: readField(0x800, 0), isKey }
  })
}

/** Reads the video or the sound of an MP4 file. Returns undefined if there is none. */
export function readTrack(file: Uint8Array, kind: 'vide' | 'soun'): Track | undefined {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength)
  const movie = find(view, ['moov'])
  const track =
    movie &&
    boxesIn(view, movie).find(({ name, ...inner }) => {
      // The handler type follows version, flags and a reserved field, 8 bytes into the content.
      const handler = name === 'trak' && find(view, ['mdia', 'hdlr'], { name, ...inner })
      return handler && String.fromCharCode(...file.subarray(handler.start + 8, handler.start + 12)) === kind
    })
  if (!track) return undefined
  const trackHeader = find(view, ['tkhd'], track)!
  const mediaHeader = find(view, ['mdia', 'mdhd'], track)!
  const tables = find(view, ['mdia', 'minf', 'stbl'], track)!
  const description = find(view, ['stsd'], tables)!
  /** Position after the two timestamps with which `tkhd` and `mdhd` begin. Version 1 of these boxes has longer timestamps. */
  const afterTimestamps = ({ start }: Box) => start + (file[start] === 1 ? 20 : 12)
  const wholeFileSamples = wholeSamples(view, tables)
  return {
    unitsPerSecond: view.getUint32(afterTimestamps(mediaHeader)),
    description: file.slice(description.start, description.end),
    shape: file.slice(trackHeader.end - shapeLength, trackHeader.end),
    samples: wholeFileSamples.length ? wholeFileSamples : fragmentSamples(view, view.getUint32(afterTimestamps(trackHeader))),
  }
}
