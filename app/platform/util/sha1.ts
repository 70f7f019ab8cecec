import { toHex } from './toHex'

const toBytes = (text: string) => new TextEncoder().encode(text)

function joined(first: Uint8Array, second: Uint8Array): Uint8Array {
  const both = new Uint8Array(first.length + second.length)
  both.set(first)
  both.set(second, first.length)
  return both
}

function sha1(bytes: Uint8Array): Uint8Array {
  const padded = new Uint8Array(Math.ceil((bytes.length + 9) / 64) * 64)
  padded.set(bytes)
  padded[bytes.length] = 0x80
  const view = new DataView(padded.buffer)
  view.setBigUint64(padded.length - 8, BigInt(bytes.length) * 8n)

  const turn = (value: number, by: number) => (value << by) | (value >>> (32 - by))
  const state = new Int32Array([0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0])
  const words = new Int32Array(80)
  for (let start = 0; start < padded.length; start += 64) {
    for (let i = 0; i < 80; i++)
      words[i] = i < 16 ? view.getInt32(start + i * 4) : turn(words[i - 3]! ^ words[i - 8]! ^ words[i - 14]! ^ words[i - 16]!, 1)
    let [a, b, c, d, e] = state as unknown as [number, number, number, number, number]
    for (let i = 0; i < 80; i++) {
      let mixed: number
      if (i < 20) mixed = ((b & c) | (~b & d)) + 0x5a827999
      else if (i < 40) mixed = (b ^ c ^ d) + 0x6ed9eba1
      else if (i < 60) mixed = ((b & c) | (b & d) | (c & d)) + 0x8f1bbcdc
      else mixed = (b ^ c ^ d) + 0xca62c1d6
      const next = (turn(a, 5) + mixed + e + words[i]!) | 0
      e = d
      d = c
      c = turn(b, 30)
      b = a
      a = next
    }
    for (const [i, value] of [a, b, c, d, e].entries()) state[i]! += value
  }

  const result = new DataView(new ArrayBuffer(20))
  for (const [i, value] of state.entries()) result.setInt32(i * 4, value)
  return new Uint8Array(result.buffer)
}

export const sha1Hex = (text: string) => toHex(sha1(toBytes(text)))

export function hmacSha1Hex(message: string, key: string): string {
  const keyBytes = toBytes(key)
  const block = new Uint8Array(64)
  block.set(keyBytes.length > 64 ? sha1(keyBytes) : keyBytes)
  const masked = (mask: number) => block.map((byte) => byte ^ mask)
  return toHex(sha1(joined(masked(0x5c), sha1(joined(masked(0x36), toBytes(message))))))
}
