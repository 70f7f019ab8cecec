import { expect, onTestFinished, test, vi } from 'vitest'
import { store } from '../../platform/store'
import { requestIds } from './requestIds'

const remark = ['/remark', { text: '电话未接' }]

test('a request without a response keeps its id for a while, even after a restart', async () => {
  await store.open()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const firstId = requestIds.of(remark)
  vi.advanceTimersByTime(60_000)
  await store.open()
  const reloadedModuleUrl = new URL('./requestIds.ts?startedAnew', import.meta.url).href
  const reloadedModule: { requestIds: typeof requestIds } = await import(/* @vite-ignore */ reloadedModuleUrl)
  expect(reloadedModule.requestIds.of(remark)).toBe(firstId)
  vi.advanceTimersByTime(6 * 3600_000)
  expect(requestIds.of(remark)).not.toBe(firstId)
})

test('an equal request gets a new id after a response', async () => {
  await store.open()
  const id = requestIds.of(remark)
  requestIds.markCompleted(id)
  expect(requestIds.of(remark)).not.toBe(id)
})

test('switching a setting on, off and on again sends three different request ids', async () => {
  await store.open()
  const ids = ['on', 'off', 'on'].map((meaning) => requestIds.of(remark, meaning))
  expect(new Set(ids).size).toBe(3)
  expect(requestIds.of(remark, 'on')).toBe(ids[2])
})
