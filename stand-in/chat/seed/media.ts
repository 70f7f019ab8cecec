/*
 * Makes picture, voice and file contents for example messages without needing any recorded or
 * photographed material. Each function creates a blob, adds it to the given files and puts the
 * resulting id and address into the content; posting is left to the caller.
 */
import { type Content, ElemType, ImageType } from '../../../app/platform/chat/protocol'
import { paperPhoto, paperSize } from '../../shared/drawings'
import type { Files } from '../Files'

/** Returns an image message that shows a sheet of paper with these lines. */
export function photo(files: Files, lines: string[]): Content {
  const blob = paperPhoto(lines)
  const storedFile = files.add(blob, '照片.svg')
  // Every image type gets the same stored file and dimensions, since there is just one drawing.
  const imageList = Object.values(ImageType).map((type) => ({ ...storedFile, type, size: blob.size, ...paperSize, localUrl: '' }))
  return { elemType: ElemType.image, imageElem: { path: '', imageList } }
}

const sampleRate = 8000

/** Generates a humming sound in place of a recorded voice. */
function createHum(duration: number): Blob {
  // One byte per sample: 6 seconds take 48,000 bytes after the 44-byte header.
  const length = sampleRate * duration
  const bytes = new Uint8Array(44 + length)
  const header = new DataView(bytes.buffer)
  const writeText = (offset: number, text: string) => bytes.set(new TextEncoder().encode(text), offset)
  writeText(0, 'RIFF')
  // RIFF sizes leave out the first 8 bytes, hence 36 and not 44. Numbers in the header are
  // little-endian.
  header.setUint32(4, 36 + length, true)
  writeText(8, 'WAVEfmt ')
  header.setUint32(16, 16, true)
  header.setUint16(20, 1, true)
  header.setUint16(22, 1, true)
  header.setUint32(24, sampleRate, true)
  header.setUint32(28, sampleRate, true)
  header.setUint16(32, 1, true)
  header.setUint16(34, 8, true)
  writeText(36, 'data')
  header.setUint32(40, length, true)
  for (let sampleIndex = 0; sampleIndex < length; sampleIndex++) {
    const second = sampleIndex / sampleRate
    // The fraction runs from 0 to 1 three times a second, so the hum swells and fades three times,
    // up to 30.
    const loudness = 30 * Math.sin(Math.PI * ((second * 3) % 1))
    // Unsigned 8-bit sound is silent at 128, so the values stay between 98 and 158 and cannot
    // overflow.
    bytes[44 + sampleIndex] = 128 + loudness * Math.sin(2 * Math.PI * (150 + 30 * Math.sin(second * 5)) * second)
  }
  return new Blob([bytes], { type: 'audio/wav' })
}

const voiceSeconds = 6
/**
 * Kept after the first use, so the samples are computed once for all voice messages.
 */
let voiceBlob: Blob | undefined

export function voice(files: Files): Content {
  voiceBlob ??= createHum(voiceSeconds)
  const { uuid, url } = files.add(voiceBlob, '语音.wav')
  return {
    elemType: ElemType.sound,
    soundElem: { path: '', UUID: uuid, dataSize: voiceBlob.size, duration: voiceSeconds, url, localUrl: '' },
  }
}

export function textFile(files: Files, fileName: string, text: string): Content {
  // The blob's size counts UTF-8 bytes, not characters: a Chinese character usually takes three.
  const blob = new Blob([text], { type: 'text/plain;charset=utf-8' })
  const { uuid, url } = files.add(blob, fileName)
  return { elemType: ElemType.file, fileElem: { path: '', fileName, fileSize: blob.size, UUID: uuid, url, localUrl: '' } }
}
