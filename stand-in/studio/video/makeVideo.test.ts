/*
 * Runs makeVideo in a real browser environment and lets the browser judge the result. The sound
 * comes from an MP4 file, a fresh recording and a generated WAV file, so that different readers
 * are used. Each created file must decode to the expected duration and must show a picture of the
 * right size near its end. A last test covers input without a usable picture or sound.
 */
import { expect, test } from 'vitest'
import { files } from '../../../app/platform/files'
import { recorder } from '../../../app/platform/recorder'
import { wait } from '../../../app/platform/wait'
import manSpeaks from '../samples/man.m4a?url'
import woman from '../samples/woman.mp4?url'
import { makeVideo } from './makeVideo'

const bytesOf = async (url: string) => new Uint8Array(await (await fetch(url)).arrayBuffer())

/**
 * The context serves only for decoding, so its own length of one value doesn't matter. Decoding
 * detaches the buffer that is passed in, so callers that still need the bytes must pass a copy.
 */
const durationOf = async (sound: ArrayBuffer) => (await new OfflineAudioContext(1, 1, 48000).decodeAudioData(sound)).duration

/** Creates a WAV file with a tone. */
function createWave(seconds: number) {
  const rate = 8000
  // The header takes 44 bytes and each value two, so two seconds need 44 + 2 * 8000 * 2 = 32044
  // bytes.
  const view = new DataView(new ArrayBuffer(44 + seconds * rate * 2))
  const write = (offset: number, text: string) => new Uint8Array(view.buffer).set(new TextEncoder().encode(text), offset)
  write(0, 'RIFF')
  write(8, 'WAVEfmt ')
  view.setUint32(16, 16, true)
  view.setUint16(20, 1, true)
  view.setUint16(22, 1, true)
  view.setUint32(24, rate, true)
  view.setUint32(28, rate * 2, true)
  view.setUint16(32, 2, true)
  view.setUint16(34, 16, true)
  write(36, 'data')
  view.setUint32(40, seconds * rate * 2, true)
  for (let sampleIndex = 0; sampleIndex < seconds * rate; sampleIndex++)
    view.setInt16(44 + sampleIndex * 2, 8000 * Math.sin(sampleIndex / 3), true)
  return new Uint8Array(view.buffer)
}

/** Records a sound. Phones write recordings in fragments. */
async function recordSound() {
  const path = '/temp/recorded.mp4'
  await recorder.recordVoice(path)
  await wait(1000)
  await recorder.stopRecordVoice()
  return new Uint8Array(await (await files.read(path)).arrayBuffer())
}

test.each([
  { what: 'an MP4 file', sound: () => bytesOf(manSpeaks), seconds: 8.9 },
  { what: 'a recording', sound: recordSound },
  { what: 'a WAV file', sound: async () => createWave(2), seconds: 2 },
  { what: 'a short sample, repeated for 20 seconds', sound: () => bytesOf(manSpeaks), length: 20, seconds: 20 },
])('a digital human speaks with the sound of $what', async ({ sound, length, ...expected }) => {
  const soundBytes = await sound()
  const videoFile = makeVideo(await bytesOf(woman), soundBytes, length)!
  const seconds = expected.seconds ?? (await durationOf(soundBytes.slice().buffer)) // on a busy machine, the recorder stops late
  // Whole frames and encoder padding make exact durations impossible, hence the tolerance.
  expect(Math.abs((await durationOf(await videoFile.arrayBuffer())) - seconds)).toBeLessThan(0.5)
  const video = document.createElement('video')
  video.src = URL.createObjectURL(videoFile)
  // Seeking close to the end also reaches the repeated part of the picture if the sound outlasts
  // the figure's video.
  video.currentTime = seconds * 0.9
  await new Promise((resolve) => video.addEventListener('seeked', resolve))
  expect([video.videoWidth, video.videoHeight]).toEqual([360, 640])
})

test('no video is created if the picture or the sound is missing', async () => {
  const [videoBytes, textBytes] = [await bytesOf(woman), new TextEncoder().encode('这不是视频')]
  // The cases are text as the picture, text as the sound, and a video without a sound track as the
  // sound.
  expect([makeVideo(textBytes, await bytesOf(manSpeaks)), makeVideo(videoBytes, textBytes), makeVideo(videoBytes, videoBytes)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})
