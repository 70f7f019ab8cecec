/*
 * Locates the sound samples in a file and describes them as a track, without decoding or copying
 * the sound. The readers are tried in turn, first for MP4, then WAV, then bare MP3 or AAC frames,
 * and the next one runs when the previous returns undefined. The bare formats have no codec
 * description that an MP4 file could take over, so one is built from the WAV header or the first
 * frame.
 */
import { box, bytes, type Part, u8, u16, u32 } from './boxes'
import { readTrack } from './readTrack'
import type { Sample, Track } from './Track'

interface Frame {
  size: number
  /** Length of the frame's header, if MP4 files must not contain the header. */
  skip?: number
  /**
   * Values per second and channel, while `duration` counts the values per channel in one frame.
   */
  rate: number
  duration: number
  channels: number
  /** Number of the codec in MP4 files. */
  kind: number
  settings?: number[]
}

const mp3Rates = [44100, 48000, 32000]
/**
 * In kbit/s, first for the versions with reduced rates, then for the full version. Index 0 and the
 * absent index 15 give no usable bitrate, so such frames are refused.
 */
const mp3Bitrates = [
  [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160],
  [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320],
]
const aacRates = [96000, 88200, 64000, 48000, 44100, 32000, 24000, 22050, 16000, 12000, 11025, 8000]

function frameAt(file: Uint8Array, offset: number): Frame | undefined {
  // Past the end of the file the bytes default to 0, which fails the next check and ends the
  // sequence.
  const [sync = 0, kind = 0, quality = 0, more = 0, size = 0, rest = 0] = file.subarray(offset, offset + 6)
  if (sync !== 0xff || kind < 0xe0) return undefined
  const channels = ((quality & 1) << 2) | (more >> 6)
  // The mask ignores the bits for version and checksum: 0xf1 becomes 0xf0 and is AAC, while 0xfb
  // becomes 0xf2 and is treated as MP3.
  if ((kind & 0xf6) === 0xf0) {
    const rateIndex = (quality >> 2) & 15
    // Packs profile, rate index and channels as an MP4 decoder expects them. Profile bits 1, rate
    // index 4 and two channels give 0x1210.
    const settings = u16((((quality >> 6) + 1) << 11) | (rateIndex << 7) | (channels << 3))
    const length = ((more & 3) << 11) | (size << 3) | (rest >> 5)
    return { size: length, skip: kind & 1 ? 7 : 9, rate: aacRates[rateIndex]!, duration: 1024, channels, kind: 0x40, settings }
  }
  const version = (kind >> 3) & 3
  const isFull = version === 3
  const rate = (mp3Rates[(quality >> 2) & 3] ?? 0) / (isFull ? 1 : version === 2 ? 2 : 4)
  const bitrate = mp3Bitrates[Number(isFull)]![quality >> 4]
  if (!rate || !bitrate || ((kind >> 1) & 3) !== 1) return undefined
  // At 128 kbit/s and 44100 Hz this gives 417 bytes, or 418 if the padding bit is set.
  const length = Math.floor(((isFull ? 144 : 72) * bitrate * 1000) / rate) + ((quality >> 1) & 1)
  return { size: length, rate, duration: isFull ? 1152 : 576, channels: more >> 6 === 3 ? 1 : 2, kind: isFull ? 0x6b : 0x69 }
}

const soundEntry = (name: string, channels: number, rate: number, ...more: Part[]) =>
  bytes([u32(0, 1), box(name, u32(0), u16(0, 1), u32(0, 0), u16(channels, 16, 0, 0, rate & 0xffff, 0), ...more)])

function descriptionOf({ channels, rate, kind, settings }: Frame) {
  // The length is written as a single byte, which suffices for contents below 128 bytes. The
  // largest one here has 25.
  const descriptor = (tag: number, ...content: Part[]) =>
    bytes([
      u8(
        tag,
        content.reduce((sum, { length }) => sum + length, 0),
      ),
      ...content,
    ])
  const decoder = descriptor(4, u8(kind, 0x15, 0, 0, 0), u32(0, 0), settings ? descriptor(5, settings) : [])
  return soundEntry('mp4a', channels, rate, box('esds', u32(0), descriptor(3, u16(1), u8(0), decoder, descriptor(6, u8(2)))))
}

/** Reads MP3 and AAC files, which are a sequence of frames, possibly after an ID3 tag. */
function readFrames(file: Uint8Array): Track | undefined {
  const hasTitle = String.fromCharCode(...file.subarray(0, 3)) === 'ID3'
  // The length of the tag has seven bits per byte and excludes the 10 bytes of its head: 0, 0, 2,
  // 1 mean 257, so the frames start at 267.
  let offset = hasTitle ? 10 + file.subarray(6, 10).reduce((sum, part) => sum * 128 + part, 0) : 0
  const firstFrame = frameAt(file, offset)
  if (!firstFrame) return undefined
  const samples: Sample[] = []
  // Reading stops at the first incomplete or unknown frame and keeps the samples found so far.
  for (let frame: Frame | undefined = firstFrame; frame?.size && offset + frame.size <= file.length; frame = frameAt(file, offset)) {
    const { size, skip = 0, duration } = frame
    samples.push({ at: offset + skip, size: size - skip, duration, delay: 0, isKey: true })
    offset += size
  }
  return { unitsPerSecond: firstFrame.rate, description: descriptionOf(firstFrame), samples }
}

const blockLength = 1024

/** Reads a WAV file. Only 16 bits per value are supported, which is the usual format. */
function readWaves(file: Uint8Array): Track | undefined {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength)
  const nameAt = (offset: number) => String.fromCharCode(...file.subarray(offset, offset + 4))
  if (nameAt(0) !== 'RIFF') return undefined
  let [channels, rate] = [1, 8000]
  for (let offset = 12; offset + 8 <= file.length; ) {
    const [start, length] = [offset + 8, view.getUint32(offset + 4, true)]
    if (nameAt(offset) === 'fmt ') {
      if (view.getUint16(start + 14, true) !== 16) return undefined
      channels = view.getUint16(start + 2, true)
      rate = view.getUint32(start + 4, true)
    }
    if (nameAt(offset) === 'data') {
      const width = channels * 2
      // The announced length may exceed the file, so only values that are really there count.
      const count = Math.floor(Math.min(length, file.length - start) / width)
      // Blocks keep the sample tables short. 2500 values become blocks of 1024, 1024 and 452.
      const samples = Array.from({ length: Math.ceil(count / blockLength) }, (_, index): Sample => {
        const duration = Math.min(blockLength, count - index * blockLength)
        return { at: start + index * blockLength * width, size: duration * width, duration, delay: 0, isKey: true }
      })
      return { unitsPerSecond: rate, description: soundEntry('sowt', channels, rate), samples }
    }
    // Chunks of odd length are followed by a padding byte.
    offset = start + length + (length & 1)
  }
  return undefined
}

/** Reads the sound of an MP4, WAV, MP3 or AAC file. */
export const readSound = (file: Uint8Array): Track | undefined => readTrack(file, 'soun') ?? readWaves(file) ?? readFrames(file)
