import { bytesToHex } from '@noble/hashes/utils.js'
import { microTime } from './microTime'

const random = (length: number) => crypto.getRandomValues(new Uint8Array(length))

function written(bytes: Uint8Array, version: number): string {
  bytes[6] = (bytes[6]! & 0x0f) | (version << 4)
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  return bytesToHex(bytes).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}

/** The browser's own, which it has only on a secure origin. */
export const uuidV4 = (): string => crypto.randomUUID?.() ?? written(random(16), 4)

/** From 1582-10-15 to 1970, in steps of 100 ns. */
const calendarStart = 0x01b21dd213814000n
/** This run's clock sequence, and a node that belongs to no network card. */
const ending = random(8)
ending[2]! |= 1

/** Made of the time, as the names of stored objects are. */
export function uuidV1(): string {
  const time = BigInt(microTime()) * 10n + calendarStart
  const bytes = new Uint8Array(16)
  const view = new DataView(bytes.buffer)
  view.setUint32(0, Number(time & 0xffffffffn))
  view.setUint16(4, Number((time >> 32n) & 0xffffn))
  view.setUint16(6, Number(time >> 48n))
  bytes.set(ending, 8)
  return written(bytes, 1)
}
