/**
 * Precomputes the remainder for each byte value, so that checksum needs one table lookup per byte,
 * not eight shifts.
 */
const crcTable = Uint32Array.from({ length: 256 }, (_, byte) => {
  let remainder = byte
  for (let bit = 0; bit < 8; bit++) remainder = remainder & 1 ? 0xedb88320 ^ (remainder >>> 1) : remainder >>> 1
  return remainder
})

/** CRC-32, as in ZIP and PNG files. */
export const checksum = (bytes: Uint8Array) => ~bytes.reduce((crc, byte) => crcTable[(crc ^ byte) & 255]! ^ (crc >>> 8), -1) >>> 0
