import { expect, onTestFinished, test, vi } from 'vitest'
import { store } from '../../platform/store'
import { underOneId } from './underOneId'

test('what was not answered keeps its id while the user may be sending it again, after a restart too, and no longer', async () => {
  await store.open()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const ids: string[] = []
  const send = (app = { underOneId }) =>
    app
      .underOneId(['/remark', { text: '电话未接' }], async (id) => {
        ids.push(id)
        throw new Error('no answer')
      })
      .catch(() => {})
  await send()
  vi.advanceTimersByTime(60_000)
  await store.open()
  const startedAnew = new URL('./underOneId.ts?startedAnew', import.meta.url).href
  await send(await import(/* @vite-ignore */ startedAnew))
  vi.advanceTimersByTime(6 * 3600_000)
  await send()
  const [morning, again, afternoon] = ids
  expect(again).toBe(morning)
  expect(afternoon).not.toBe(morning)
})

test('what was answered is over: the same once more is another', async () => {
  await store.open()
  const send = () => underOneId(['/remark', { text: '电话未接' }], async (id) => id)
  expect(await send()).not.toBe(await send())
})
