import { observable } from 'mobx'
import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { RemoteValue } from './RemoteValue'

/** A value per month. Each request waits in `requests` until the test responds. */
function createFigure() {
  const filter = observable({ month: 1 as number | null })
  const requests: { month: number; respond(result: string | null, code?: number): void }[] = []
  const figure = new RemoteValue<string, { month: number }>({
    getParams: () => (filter.month === null ? null : { month: filter.month }),
    request: ({ month }) =>
      new Promise((resolve) => {
        requests.push({ month, respond: (result, code = 200) => resolve(new BaseResponse({ code, result, msg: '服务繁忙' })) })
      }),
  })
  return { filter, requests, figure }
}

test('a second `load` replaces the first: both resolve with the newer response', async () => {
  const { filter, requests, figure } = createFigure()
  const firstLoad = figure.load()
  filter.month = 2
  const secondLoad = figure.load()
  requests[1]!.respond('February')
  requests[0]!.respond('January')
  expect(await Promise.all([firstLoad, secondLoad])).toEqual([true, true])
  expect(figure).toMatchObject({ value: 'February', loadedParams: { month: 2 }, isOutdated: false, status: 'idle' })
})

test('keeps the old value when the next request fails, and marks it as outdated', async () => {
  const { filter, requests, figure } = createFigure()
  const firstLoad = figure.load()
  requests[0]!.respond('January')
  await firstLoad
  filter.month = 2
  const secondLoad = figure.load()
  requests[1]!.respond(null, 500)
  expect(await secondLoad).toBe(false)
  expect(figure).toMatchObject({ value: 'January', isOutdated: true, status: 'failed', failure: '服务繁忙' })
})

test('a response without data clears the value, and without parameters nothing is requested', async () => {
  const { filter, requests, figure } = createFigure()
  const firstLoad = figure.load()
  requests[0]!.respond('January')
  await firstLoad
  const secondLoad = figure.load()
  requests[1]!.respond(null)
  expect(await secondLoad).toBe(true)
  expect(figure).toMatchObject({ value: null, isLoaded: true })

  filter.month = null
  expect(await figure.load()).toBe(true)
  expect(figure).toMatchObject({ value: null, isOutdated: false, status: 'idle' })
  expect(requests).toHaveLength(2)
})
