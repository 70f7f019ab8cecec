/*
 * Builds an MP4 file from a picture and a sound without encoding anything again. Both input files
 * are copied whole into the content box, and new tables in front of them point to the samples
 * inside. Repeating a track therefore only adds table entries that refer to the same bytes. The
 * tables hold positions in the finished file, so the size of the head must be known before its
 * final version is written.
 */
import { box, bytes, u8, u16, u32 } from './boxes'
import { readSound } from './readSound'
import { readTrack } from './readTrack'
import { type Sample, type Track, trackSeconds } from './Track'

/**
 * Time units of the movie and track headers. The samples keep the units of their own track.
 */
const unitsPerSecond = 1000
const identityMatrix = u32(0x10000, 0, 0, 0, 0x10000, 0, 0, 0, 0x40000000)

/** Repeats the track until it lasts for `seconds`. */
function repeat(track: Track, seconds: number): Track {
  const samples: Sample[] = []
  const end = seconds * track.unitsPerSecond
  for (let time = 0; time < end && track.samples.length; ) {
    const sample = track.samples[samples.length % track.samples.length]!
    samples.push(sample)
    // Counting at least one unit lets the loop end even if all durations are zero. The last sample
    // may pass the end: samples of 40 units against an end of 100 give three samples and 120
    // units.
    time += Math.max(sample.duration, 1)
  }
  return { ...track, samples }
}

/** Encodes values as a number of runs, followed by count and value of each run. */
function countRuns(values: number[]) {
  // The values 5, 5, 7 become 2, 2, 5, 1, 7: two runs, then two times 5 and one time 7.
  const counted: [count: number, value: number][] = []
  for (const value of values) {
    const last = counted.at(-1)
    if (last?.[1] === value) last[0]++
    else counted.push([1, value])
  }
  return [counted.length, ...counted.flat()]
}

function trackBox(number: number, track: Track, fileStart: number) {
  const { samples, shape, description } = track
  const duration = samples.reduce((sum, sample) => sum + sample.duration, 0)
  // WAV, MP3 and AAC tracks have no shape. For a sound track from an MP4 file, the last eight
  // bytes, width and height, are zero.
  const isSound = !shape || shape.slice(-8).every((byte) => byte === 0)
  // Samples are numbered from 1. If all are key frames, the `stss` box is left out below, which
  // means the same to players.
  const keyFrames = samples.flatMap(({ isKey }, index) => (isKey ? index + 1 : []))
  const handlerType = [...(isSound ? 'soun' : 'vide')].map((letter) => letter.charCodeAt(0))
  // Each sample forms a chunk of its own, so `stco` lists one position per sample and samples may
  // lie anywhere in the file. Version 1 of `ctts` allows negative delays.
  const tables = box(
    'stbl',
    box('stsd', description),
    box('stts', u32(0, ...countRuns(samples.map((sample) => sample.duration)))),
    box('ctts', u32(0x1000000, ...countRuns(samples.map(({ delay }) => delay)))),
    box('stsc', u32(0, 1, 1, 1, 1)),
    box('stsz', u32(0, 0, samples.length, ...samples.map(({ size }) => size))),
    box('stco', u32(0, samples.length, ...samples.map(({ at }) => fileStart + at))),
    keyFrames.length < samples.length ? box('stss', u32(0, keyFrames.length, ...keyFrames)) : [],
  )
  const dataInfo = box('dinf', box('dref', u32(0, 1), box('url ', u32(1))))
  const mediaHeader = isSound ? box('smhd', u32(0, 0)) : box('vmhd', u32(1, 0, 0))
  const shownDuration = Math.round(trackSeconds(track) * unitsPerSecond)
  return box(
    'trak',
    box(
      'tkhd',
      u32(3, 0, 0, number, 0, shownDuration, 0, 0),
      u16(0, 0, isSound ? 0x100 : 0, 0),
      shape ?? bytes([identityMatrix, u32(0, 0)]),
    ),
    box(
      'mdia',
      box('mdhd', u32(0, 0, 0, track.unitsPerSecond, duration), u16(0x55c4, 0)),
      box('hdlr', u32(0, 0), handlerType, u32(0, 0, 0), u8(0)),
      box('minf', mediaHeader, dataInfo, tables),
    ),
  )
}

/**
 * Combines the video of a digital human with the sound of another file. The video repeats until the sound ends. With `seconds`,
 * both repeat for this time. Returns undefined if one of the files can't be read.
 */
export function makeVideo(figure: Uint8Array, voice: Uint8Array, seconds?: number): Blob | undefined {
  const [picture, sound] = [readTrack(figure, 'vide'), readSound(voice)]
  if (!picture?.samples.length || !sound?.samples.length) return undefined
  const length = seconds ?? trackSeconds(sound)
  const tracks = [repeat(picture, length), repeat(sound, length)]
  const fileType = box(
    'ftyp',
    [...'isom\0\0\0\0isommp42'].map((letter) => letter.charCodeAt(0)),
  )
  const content = [figure, voice]
  const headFor = (start: number) => {
    const movieHeader = box(
      'mvhd',
      u32(0, 0, 0, unitsPerSecond, Math.round(length * unitsPerSecond), 0x10000, 0x1000000, 0, 0),
      identityMatrix,
      u32(0, 0, 0, 0, 0, 0, 3),
    )
    return box('moov', movieHeader, trackBox(1, tracks[0]!, start), trackBox(2, tracks[1]!, start + figure.length))
  }
  // The first head is built only to measure it. Positions take four bytes whatever their value, so
  // the second head has the same length. The 8 bytes are the head of the `mdat` box.
  const contentStart = fileType.length + headFor(0).length + 8
  const head = bytes([
    fileType,
    headFor(contentStart),
    u32(8 + figure.length + voice.length),
    [...'mdat'].map((letter) => letter.charCodeAt(0)),
  ])
  return new Blob([head, ...content.map((file) => new Uint8Array(file))], { type: 'video/mp4' })
}
