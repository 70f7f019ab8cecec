import { autorun } from 'mobx'
import { expect, onTestFinished, test, vi } from 'vitest'
import { startBackEnd } from '../../test/app'
import { lifecycleChanged } from './app'
import { chat, setChatTransport } from './chat'
import { decodeFrame, encodeFrame, type ServiceFrame } from './chat/protocol/frames'
import { serverClock } from './serverClock'

test('follows the clock of the chat service, even if the device clock is wrong', async () => {
  const world = await startBackEnd()
  const behindMs = 3600_000
  setChatTransport((handlers) =>
    world.chat.connect({
      ...handlers,
      received: (packet) => {
        const frame = decodeFrame<ServiceFrame>(packet)
        const isTime = 'data' in frame && Number(frame.data) > 1e9
        handlers.received(encodeFrame(isTime ? { ...frame, data: Number(frame.data) + behindMs / 1000 } : frame))
      },
    }),
  )
  const { imUserId } = world.people.users[0]!
  await chat.login(imUserId, world.chat.signatureFor(imUserId))
  await expect.poll(() => Math.round((serverClock.now - Date.now()) / 10_000)).toBe(behindMs / 10_000)
  await chat.logout()
})

test('`isInFuture` turns false at the right moment, even if it was called before the server’s time was known', () => {
  vi.useFakeTimers()
  const phoneSeconds = Math.floor(Date.now() / 1000)
  onTestFinished(() => {
    vi.useRealTimers()
    serverClock.set(Date.now() / 1000)
  })
  serverClock.set(phoneSeconds)
  const results: boolean[] = []
  onTestFinished(autorun(() => results.push(serverClock.isInFuture(phoneSeconds + 3660))))
  serverClock.set(phoneSeconds + 3600)
  expect(results.at(-1)).toBe(true)
  vi.advanceTimersByTime(61_000)
  expect(results.at(-1)).toBe(false)
})

test('`isInFuture` turns false on waking up if the time passed while the device slept', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const futureSeconds = serverClock.seconds + 600
  const results: boolean[] = []
  onTestFinished(autorun(() => results.push(serverClock.isInFuture(futureSeconds))))
  vi.setSystemTime(Date.now() + 3600_000)
  lifecycleChanged.fire('resumed')
  expect(results).toEqual([true, false])
})
