/** A box of an MP4 file, with the positions where its content starts and ends. */
export interface Box {
  name: string
  start: number
  end: number
}

/**
 * Bytes taken by the length and the name at the start of a box.
 */
const headLength = 8
const readLetters = (view: DataView, offset: number) => String.fromCharCode(...new Uint8Array(view.buffer, view.byteOffset + offset, 4))

export function boxesIn(view: DataView, { start, end } = { start: 0, end: view.byteLength }): Box[] {
  const boxes: Box[] = []
  for (let offset = start; offset + headLength <= end; ) {
    const shortLength = view.getUint32(offset)
    const isLong = shortLength === 1
    // A length of 1 means that the real length follows the name as 64 bits, and 0 means that the
    // box reaches to the end of the range.
    const length = isLong ? Number(view.getBigUint64(offset + headLength)) : shortLength || end - offset
    // The end is cut to the surrounding range, because a truncated file can announce more than it
    // holds.
    boxes.push({ name: readLetters(view, offset + 4), start: offset + (isLong ? 2 : 1) * headLength, end: Math.min(offset + length, end) })
    // Moving on by at least one head keeps a broken length, such as 3, from stalling the loop.
    offset += Math.max(length, headLength)
  }
  return boxes
}

/** Finds a nested box: `find(view, ['moov', 'mvhd'])`. */
export const find = (view: DataView, names: string[], within?: Box): Box | undefined =>
  names.reduce<Box | undefined>(
    (box, name, depth) => (depth && !box ? undefined : boxesIn(view, box).find((inner) => inner.name === name)),
    within,
  )

export type Part = number[] | Uint8Array

export const u8 = (...values: number[]) => values
export const u16 = (...values: number[]) => values.flatMap((value) => [value >>> 8, value & 255])
export const u32 = (...values: number[]) =>
  values.flatMap((value) => [value >>> 24, (value >>> 16) & 255, (value >>> 8) & 255, value & 255])

export function bytes(parts: Part[]): Uint8Array<ArrayBuffer> {
  const joined = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0))
  let offset = 0
  for (const part of parts) {
    joined.set(part, offset)
    offset += part.length
  }
  return joined
}

/**
 * The written length includes the head: four bytes of content make a box of 12 bytes. The name
 * must have exactly four letters, or the length would be wrong.
 */
export function box(name: string, ...parts: Part[]) {
  const length = parts.reduce((sum, part) => sum + part.length, headLength)
  return bytes([u32(length), [...name].map((letter) => letter.charCodeAt(0)), ...parts])
}
