import { expect, test } from 'vitest'
import { files } from '../../../app/platform/files'
import { recorder } from '../../../app/platform/recorder'
import { wait } from '../../../app/platform/wait'
import manSpeaks from '../samples/man.m4a?url'
import woman from '../samples/woman.mp4?url'
import { makeVideo } from './makeVideo'

const bytesOf = async (url: string) => new Uint8Array(await (await fetch(url)).arrayBuffer())

const durationOf = async (sound: ArrayBuffer) => (await new OfflineAudioContext(1, 1, 48000).decodeAudioData(sound)).duration

/** Creates a WAV file with a tone. */
function wave(seconds: number) {
  const rate = 8000
  const view = new DataView(new ArrayBuffer(44 + seconds * rate * 2))
  const write = (at: number, text: string) => new Uint8Array(view.buffer).set(new TextEncoder().encode(text), at)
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
  for (let at = 0; at < seconds * rate; at++) view.setInt16(44 + at * 2, 8000 * Math.sin(at / 3), true)
  return new Uint8Array(view.buffer)
}

/** Records a sound. Phones write recordings in fragments. */
async function recorded() {
  const path = '/temp/recorded.mp4'
  await recorder.recordVoice(path)
  await wait(1000)
  await recorder.stopRecordVoice()
  return new Uint8Array(await (await files.read(path)).arrayBuffer())
}

test.each([
  { what: 'an MP4 file', sound: () => bytesOf(manSpeaks), seconds: 8.9 },
  { what: 'a recording', sound: recorded },
  { what: 'a WAV file', sound: async () => wave(2), seconds: 2 },
  { what: 'a short sample, repeated for 20 seconds', sound: () => bytesOf(manSpeaks), length: 20, seconds: 20 },
])('a digital human speaks with the sound of $what', async ({ sound, length, ...expected }) => {
  const bytes = await sound()
  const film = makeVideo(await bytesOf(woman), bytes, length)!
  const seconds = expected.seconds ?? (await durationOf(bytes.slice().buffer)) // on a busy machine, the recording takes longer
  expect(Math.abs((await durationOf(await film.arrayBuffer())) - seconds)).toBeLessThan(0.5)
  const video = document.createElement('video')
  video.src = URL.createObjectURL(film)
  video.currentTime = seconds * 0.9
  await new Promise((resolve) => video.addEventListener('seeked', resolve))
  expect([video.videoWidth, video.videoHeight]).toEqual([360, 640])
})

test('no video is created if the picture or the sound is missing', async () => {
  const [film, text] = [await bytesOf(woman), new TextEncoder().encode('这不是视频')]
  expect([makeVideo(text, await bytesOf(manSpeaks)), makeVideo(film, text), makeVideo(film, film)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})
