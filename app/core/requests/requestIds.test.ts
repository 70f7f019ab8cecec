import { expect, onTestFinished, test, vi } from 'vitest'
import { store } from '../../platform/store'
import { requestIds } from './requestIds'

const remark = ['/remark', { text: '电话未接' }]

test('what was not answered keeps its id while the user may be sending it again, after a restart too, and no longer', async () => {
  await store.open()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const morning = requestIds.of(remark)
  vi.advanceTimersByTime(60_000)
  await store.open()
  const startedAnew = new URL('./requestIds.ts?startedAnew', import.meta.url).href
  const app: { requestIds: typeof requestIds } = await import(/* @vite-ignore */ startedAnew)
  expect(app.requestIds.of(remark)).toBe(morning)
  vi.advanceTimersByTime(6 * 3600_000)
  expect(requestIds.of(remark)).not.toBe(morning)
})

test('what was answered is over: the same once more is another', async () => {
  await store.open()
  const id = requestIds.of(remark)
  requestIds.settle(id)
  expect(requestIds.of(remark)).not.toBe(id)
})

test('on and off again are two requests, and on once more is the first of them no longer', async () => {
  await store.open()
  const ids = ['on', 'off', 'on'].map((meaning) => requestIds.of(remark, meaning))
  expect(new Set(ids).size).toBe(3)
  expect(requestIds.of(remark, 'on')).toBe(ids[2])
})
