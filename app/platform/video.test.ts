import { expect, test, vi } from 'vitest'
import { courseVideo } from './courseVideo'
import { files } from './files'
import { startRecording } from './recorder/startRecording'
import { type VideoState, video } from './video'

async function recordVideo() {
  const canvas = document.createElement('canvas')
  canvas.width = 320
  canvas.height = 160
  const context = canvas.getContext('2d')!
  let frameCount = 0
  const drawTimer = setInterval(() => {
    context.fillStyle = `hsl(${performance.now() % 360} 50% 50%)`
    context.fillRect(0, 0, 320, 160)
    if (++frameCount === 30) recording.stop()
  }, 30)
  const recording = startRecording(canvas.captureStream(30), 'video')
  const path = `${await files.tempDir()}/film.mp4`
  await files.write(path, await recording.whole)
  clearInterval(drawTimer)
  return path
}

test('reports aspect ratio, position and end of a video, and the error of a broken one', async () => {
  const path = await recordVideo()
  const player = video.create(path)
  const states: VideoState[] = []
  player.onState((state) => states.push(state))
  const { aspect, duration } = await player.ready
  expect(aspect).toBe(2)
  expect(duration).toBeGreaterThan(0.5)
  await player.setSpeed(2)
  await player.setLoop(true)
  player.element.muted = true
  await player.play()
  await expect.poll(() => states.some(({ playing, position }) => playing && position > 0 && position < duration)).toBe(true)
  await player.setLoop(false)
  await expect.poll(() => states.at(-1)).toMatchObject({ playing: false, position: duration, error: '' })
  player.dispose()

  const brokenPlayer = video.create('/temp/missing.mp4')
  const errors: string[] = []
  brokenPlayer.onState(({ error }) => errors.push(error))
  await expect(brokenPlayer.ready).rejects.toBeTruthy()
  await expect.poll(() => errors.at(-1)).toBeTruthy()
})

test('requests a lesson by its id, with its signature', async () => {
  const setSource = vi.spyOn(HTMLMediaElement.prototype, 'src', 'set')
  const player = courseVideo.create({ appId: 15, fileId: 'examples/第一课.mp4', psign: 's&1' })
  const address = `/examples/${encodeURIComponent('第一课')}.mp4?appId=15&psign=s%261&pixels=921600`
  await expect.poll(() => setSource.mock.lastCall).toEqual([expect.stringContaining(address)])
  setSource.mockRestore()
  player.dispose()
})
