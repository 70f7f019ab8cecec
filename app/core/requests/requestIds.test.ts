import { expect, onTestFinished, test, vi } from 'vitest'
import { store } from '../../platform/store'
import { requestIds } from './requestIds'

const remark = ['/remark', { text: '电话未接' }]

test('a request without a response keeps its id for a while, even after a restart', async () => {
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

test('an equal request gets a new id after a response', async () => {
  await store.open()
  const id = requestIds.of(remark)
  requestIds.settle(id)
  expect(requestIds.of(remark)).not.toBe(id)
})

test('switching a setting on, off and on again sends three different request ids', async () => {
  await store.open()
  const ids = ['on', 'off', 'on'].map((meaning) => requestIds.of(remark, meaning))
  expect(new Set(ids).size).toBe(3)
  expect(requestIds.of(remark, 'on')).toBe(ids[2])
})
