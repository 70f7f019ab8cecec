import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { audio } from './audio'
import { files } from './files'
import { video } from './video'

/** A sound file with silence. */
function createSilence(seconds: number): Blob {
  const rate = 8000
  const size = rate * seconds
  const formatAndChannels = 1 + (1 << 16) // uncompressed, one channel
  return new Blob([
    'RIFF',
    new Uint32Array([36 + size]),
    'WAVEfmt ',
    new Uint32Array([16, formatAndChannels, rate, rate, 1 + (8 << 16)]),
    'data',
    new Uint32Array([size]),
    new Uint8Array(size).fill(128),
  ])
}

test('a new sound or video stops the playing sound, whose `onEnd` is not called', async () => {
  const folder = await files.tempDir()
  await files.write(`${folder}/long.wav`, createSilence(20))
  await files.write(`${folder}/short.wav`, createSilence(0.3))
  await userEvent.click(document.body) // browsers play no sound before the first touch
  const player = audio.create()
  const states: string[] = []
  player.onState((state) => states.push(state))
  const ends: string[] = []

  await player.play(`${folder}/long.wav`, () => ends.push('long'))
  await expect.poll(() => player.state).toBe('playing')
  const replacedPlay = player.play(`${folder}/long.wav`, () => ends.push('late'))
  await player.play(`${folder}/short.wav`, () => ends.push('short'))
  await replacedPlay
  await expect.poll(() => ends).toEqual(['short'])
  expect(player.state).toBe('stopped')
  expect(states).toEqual(['playing', 'stopped', 'playing', 'stopped', 'completed'])

  await player.play(`${folder}/long.wav`, () => ends.push('stopped'))
  const otherPlayer = audio.create()
  await otherPlayer.play(`${folder}/long.wav`)
  expect(player.state).toBe('stopped')
  await otherPlayer.stop()
  expect(otherPlayer.state).toBe('stopped')

  await otherPlayer.play(`${folder}/long.wav`)
  const videoElement = Object.assign(document.createElement('video'), { src: await files.url(`${folder}/long.wav`) })
  document.body.append(videoElement)
  await videoElement.play()
  expect(otherPlayer.state).toBe('stopped')
  videoElement.remove()

  await otherPlayer.play(`${folder}/long.wav`)
  const detachedVideo = video.create(`${folder}/long.wav`)
  await detachedVideo.play()
  expect(otherPlayer.state).toBe('stopped')
  detachedVideo.dispose()
  await expect(player.play(`${folder}/missing.wav`)).rejects.toThrow()
  expect(ends).toEqual(['short'])
})
