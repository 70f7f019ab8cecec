import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { appLeft } from '../../../platform/app'
import { chat } from '../../../platform/chat'
import { permissions } from '../../../platform/permissions'
import { recorder, recorderStates } from '../../../platform/recorder'
import { wait } from '../../../platform/wait'
import { VoiceRecording } from './VoiceRecording'

beforeEach(() => void vi.spyOn(permissions, 'status').mockResolvedValue('granted'))
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([
  { what: 'released in time', heldMs: 3200, sent: [4] },
  { what: 'held beyond the time limit', heldMs: 70_000, sent: [58] },
  { what: 'too short', heldMs: 600, sent: [] },
  { what: 'cancelled', heldMs: 3200, isLeaving: true, sent: [] },
  { what: 'held beyond the time limit while the finger is in the cancel area', heldMs: 70_000, isLeaving: true, sent: [] },
])('a recording that is $what sends messages of these lengths in seconds: $sent', async ({ heldMs, isLeaving = false, sent }) => {
  vi.useFakeTimers()
  const startTime = Date.now()
  const path = '/temp/voice.mp4'
  vi.spyOn(recorder, 'start').mockImplementation(async () => recorderStates.fire({ message: 'onStart', path, seconds: 0 }))
  vi.spyOn(recorder, 'stop').mockImplementation(
    async () => void recorderStates.fire({ message: 'onStop', path, seconds: (Date.now() - startTime) / 1000 }),
  )
  const sentSeconds: number[] = []
  const recording = new VoiceRecording((_path, seconds) => sentSeconds.push(seconds))
  recording.begin()
  recording.isLeaving = isLeaving
  await vi.advanceTimersByTimeAsync(heldMs)
  await recording.release()
  expect(sentSeconds).toEqual(sent)
})

test('holding the space bar records like holding the button', async () => {
  await openChatPage('/plainChat', () => ({ userID: 'u1002' }))
  await button('语音').click()
  await expect.element(button('按住说话')).toBeVisible()
  ;(button('按住说话').element() as HTMLElement).focus()
  await userEvent.keyboard('[Space>]')
  await expect.element(page.getByText('手指上滑，取消发送')).toBeVisible()
  await wait(1100)
  await userEvent.keyboard('[/Space]')
  await expect.element(button(/^语音\d+秒/)).toBeVisible()
})

test('on a low screen, releasing sends a recording, sliding away or leaving the app cancels it, and the microphone turns off', async () => {
  await page.viewport(375, 420)
  onTestFinished(() => page.viewport(375, 812))
  await openChatPage('/plainChat', () => ({ userID: 'u1002' }))
  await button('语音').click()
  await expect.element(button('按住说话')).toBeVisible()
  const talkButton = button('按住说话').element()
  vi.spyOn(talkButton, 'setPointerCapture').mockImplementation(() => {})
  const { top } = talkButton.getBoundingClientRect()
  const touch = (type: string, clientY: number) =>
    talkButton.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true, clientX: 100, clientY }))
  const create = vi.spyOn(chat, 'createSound')
  const microphone = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  async function hold() {
    touch('pointerdown', top + 20)
    await expect.element(page.getByText('手指上滑，取消发送')).toBeVisible()
    await wait(1100)
  }
  async function holdAndRelease(clientY: number, endEvent = 'pointerup') {
    await hold()
    touch('pointermove', clientY)
    touch(endEvent, clientY)
  }
  await holdAndRelease(top - 100)
  await expect.element(page.getByText('手指上滑，取消发送')).not.toBeInTheDocument()
  await holdAndRelease(top + 25, 'pointercancel')
  await hold()
  appLeft.fire()
  await expect.element(page.getByText('手指上滑，取消发送')).not.toBeInTheDocument()
  await holdAndRelease(top + 25)
  expect(create).not.toHaveBeenCalled() // only the last recording may be sent, and that is still being encoded
  await expect.poll(() => button(/^语音\d+秒/).elements()).toHaveLength(1)
  const streams = await Promise.all(microphone.mock.results.map(({ value }) => value as Promise<MediaStream>))
  expect(streams.flatMap((stream) => stream.getTracks()).map(({ readyState }) => readyState)).toEqual(['ended', 'ended', 'ended', 'ended'])
})
