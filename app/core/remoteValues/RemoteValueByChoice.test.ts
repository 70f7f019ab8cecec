import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { RemoteValueByChoice } from './RemoteValueByChoice'

interface Day {
  day: number
  /** Missing until `completeChoice` adds the name. */
  name?: string
}

/** A value per day, by default of today. Each request waits in `requests` until the test responds. */
function createFigure() {
  const calendar = { today: 1, hasNames: true }
  const requests: { day: number; respond(result: string | null): void }[] = []
  const figure = new RemoteValueByChoice<string, Day, { day: number }>(
    {
      getInitialChoice: () => ({ day: calendar.today }),
      completeChoice: async ({ day }) =>
        new BaseResponse({ code: calendar.hasNames ? 200 : 500, result: { day, name: `第${day}日` }, msg: '没有日历' }),
      getParams: ({ day }) => (day === 0 ? null : { day }),
    },
    ({ day }) =>
      new Promise((resolve) => {
        requests.push({
          day,
          respond: (result) => resolve(new BaseResponse({ code: result === null ? 500 : 200, result, msg: '服务繁忙' })),
        })
      }),
  )
  /** Waits for the next request, and responds to it. */
  const respondNext = async (loading: Promise<boolean>, result: string | null) => {
    const count = requests.length
    await expect.poll(() => requests.length).toBe(count + 1)
    requests.at(-1)!.respond(result)
    return loading
  }
  return { calendar, requests, figure, respondNext }
}

test('each load uses the current default choice, until a choice of the user has loaded', async () => {
  const { calendar, figure, respondNext } = createFigure()
  await respondNext(figure.load(), 'one')
  expect(figure).toMatchObject({ value: 'one', loadedChoice: { day: 1, name: '第1日' }, isOutdated: false })

  expect(await respondNext(figure.choose({ day: 9 }), null)).toBe(false)
  expect(figure).toMatchObject({ value: 'one', choice: { day: 1 }, isOutdated: false, failure: '服务繁忙' })
  calendar.today = 2
  await respondNext(figure.load(), 'two')
  expect(figure).toMatchObject({ value: 'two', loadedChoice: { day: 2 } })

  await respondNext(figure.choose({ day: 9 }), 'nine')
  calendar.today = 3
  await respondNext(figure.load(), 'nine again')
  expect(figure).toMatchObject({ value: 'nine again', loadedChoice: { day: 9, name: '第9日' } })
})

test('shows the newest choice, even if earlier requests fail or respond late', async () => {
  const { requests, figure } = createFigure()
  const loads: Promise<boolean>[] = []
  for (const load of [figure.load, () => figure.choose({ day: 5 }), figure.load]) {
    loads.push(load())
    await expect.poll(() => requests).toHaveLength(loads.length)
  }
  requests[1]!.respond(null)
  requests[2]!.respond('five')
  expect(await Promise.all(loads)).toEqual([true, true, true])
  requests[0]!.respond('one')
  await Promise.resolve()
  expect(figure).toMatchObject({ value: 'five', choice: { day: 5 }, loadedChoice: { day: 5 } })
})

test('fails if `completeChoice` fails, and is empty if `getParams` returns null', async () => {
  const { calendar, requests, figure, respondNext } = createFigure()
  calendar.hasNames = false
  expect(await figure.load()).toBe(false)
  expect(figure).toMatchObject({ status: 'failed', failure: '没有日历', isOutdated: true })
  calendar.hasNames = true
  await respondNext(figure.load(), 'one')

  expect(await figure.choose({ day: 0 })).toBe(true)
  expect(figure).toMatchObject({ value: null, loadedChoice: { day: 0 }, isOutdated: false })
  expect(requests).toHaveLength(1)
})
