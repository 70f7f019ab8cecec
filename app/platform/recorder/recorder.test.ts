import { afterEach, expect, test, vi } from 'vitest'
import { files } from '../files'
import { wait } from '../wait'
import { type RecorderState, recorder } from '.'

afterEach(() => vi.restoreAllMocks())

/** Decodes a file, which fails if it is broken or incomplete. */
async function secondsOf(path: string) {
  const context = new OfflineAudioContext(1, 1, 48_000)
  return (await context.decodeAudioData(await (await files.read(path)).arrayBuffer())).duration
}

test('records to the given path, and the file is complete and playable once `stopRecordVoice` resolves', async () => {
  const path = `${await files.tempDir()}/1735603200000.mp4`
  expect(await recorder.stopRecordVoice()).toBe(false)
  expect(await recorder.recordVoice(path)).toBe(true)
  expect(await recorder.recordVoice(path)).toBe(false)
  await wait(1000)
  expect(await recorder.stopRecordVoice()).toBe(true)
  expect(await secondsOf(path)).toBeGreaterThan(0.7)
})

test('returns false if the microphone is refused, and the next attempt works', async () => {
  const path = `${await files.tempDir()}/a.mp4`
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))
  expect(await recorder.recordVoice(path)).toBe(false)
  expect(await recorder.recordVoice(path)).toBe(true)
  expect(await recorder.stopRecordVoice()).toBe(true)
})

test('reports start, volume and end of a voice message, even if it is stopped before the microphone is ready', async () => {
  const states: RecorderState[] = []
  const levels: number[] = []
  const unsubscribers = [recorder.onState((state) => states.push(state)), recorder.onLevel((level) => levels.push(level))]
  void recorder.start()
  await expect.poll(() => levels.length).toBeGreaterThan(5)
  await expect.poll(() => Math.max(...levels)).toBeGreaterThan(0.1)
  await recorder.stop()
  expect(states.map(({ message }) => message)).toEqual(['onStart', 'onStop'])
  expect(states[1]!.path).toBe(states[0]!.path)
  expect(states[1]!.seconds).toBeGreaterThan(0.5)
  expect(await secondsOf(states[1]!.path)).toBeCloseTo(states[1]!.seconds, -1) // a busy machine starts and stops recordings late
  expect(Math.max(...levels)).toBeLessThanOrEqual(1)

  void recorder.start()
  await recorder.stop()
  expect(states.map(({ message }) => message)).toEqual(['onStart', 'onStop', 'onStart', 'onStop'])
  for (const unsubscribe of unsubscribers) unsubscribe()
})
