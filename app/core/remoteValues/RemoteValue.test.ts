import { observable } from 'mobx'
import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { RemoteValue } from './RemoteValue'

/** A value per month. Each request waits in `asked` until the test responds. */
function figures() {
  const filter = observable({ month: 1 as number | null })
  const asked: { month: number; answer(result: string | null, code?: number): void }[] = []
  const read = new RemoteValue<string, { month: number }>({
    getParams: () => (filter.month === null ? null : { month: filter.month }),
    request: ({ month }) =>
      new Promise((resolve) => {
        asked.push({ month, answer: (result, code = 200) => resolve(new BaseResponse({ code, result, msg: '服务繁忙' })) })
      }),
  })
  return { filter, asked, read }
}

test('ignores a late response to an earlier request, whose `load` waits for the newer request', async () => {
  const { filter, asked, read } = figures()
  const first = read.load()
  filter.month = 2
  const second = read.load()
  asked[1]!.answer('February')
  asked[0]!.answer('January')
  expect(await Promise.all([first, second])).toEqual([true, true])
  expect(read).toMatchObject({ value: 'February', loadedParams: { month: 2 }, isOutdated: false, status: 'idle' })
})

test('keeps the old value when the next request fails, and marks it as outdated', async () => {
  const { filter, asked, read } = figures()
  const first = read.load()
  asked[0]!.answer('January')
  await first
  filter.month = 2
  const second = read.load()
  asked[1]!.answer(null, 500)
  expect(await second).toBe(false)
  expect(read).toMatchObject({ value: 'January', isOutdated: true, status: 'failed', failure: '服务繁忙' })
})

test('a response without data clears the value, and without parameters nothing is requested', async () => {
  const { filter, asked, read } = figures()
  const first = read.load()
  asked[0]!.answer('January')
  await first
  const second = read.load()
  asked[1]!.answer(null)
  expect(await second).toBe(true)
  expect(read).toMatchObject({ value: null, isLoaded: true })

  filter.month = null
  expect(await read.load()).toBe(true)
  expect(read).toMatchObject({ value: null, isOutdated: false, status: 'idle' })
  expect(asked).toHaveLength(2)
})
