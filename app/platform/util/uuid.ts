import { bytesToHex } from '@noble/hashes/utils.js'
import { microTime } from './microTime'

const randomBytes = (length: number) => crypto.getRandomValues(new Uint8Array(length))

function formatUuid(bytes: Uint8Array, version: number): string {
  bytes[6] = (bytes[6]! & 0x0f) | (version << 4)
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  return bytesToHex(bytes).replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}

/** Browsers have `randomUUID` only on secure origins. */
export const uuidV4 = (): string => crypto.randomUUID?.() ?? formatUuid(randomBytes(16), 4)

/** UUIDs count time from 1582-10-15. This is the time from then to 1970, in steps of 100 ns. */
const calendarStart = 0x01b21dd213814000n
/** Random clock sequence and node id. The bit set below marks the node id as random. */
const clockAndNode = randomBytes(8)
clockAndNode[2]! |= 1

/** A UUID that contains the current time (version 1). */
export function uuidV1(): string {
  const time = BigInt(microTime()) * 10n + calendarStart
  const bytes = new Uint8Array(16)
  const view = new DataView(bytes.buffer)
  view.setUint32(0, Number(time & 0xffffffffn))
  view.setUint16(4, Number((time >> 32n) & 0xffffn))
  view.setUint16(6, Number(time >> 48n))
  bytes.set(clockAndNode, 8)
  return formatUuid(bytes, 1)
}
