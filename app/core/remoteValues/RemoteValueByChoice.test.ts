import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { RemoteValueByChoice } from './RemoteValueByChoice'

interface Day {
  day: number
  /** Added by `completeChoice`. */
  name?: string
}

/** A value per day, by default of today. Each request waits in `asked` until the test responds. */
function figures() {
  const calendar = { today: 1, hasNames: true }
  const asked: { day: number; answer(result: string | null): void }[] = []
  const read = new RemoteValueByChoice<string, Day, { day: number }>(
    {
      start: () => ({ day: calendar.today }),
      completeChoice: async ({ day }) =>
        new BaseResponse({ code: calendar.hasNames ? 200 : 500, result: { day, name: `第${day}日` }, msg: '没有日历' }),
      getParams: ({ day }) => (day === 0 ? null : { day }),
    },
    ({ day }) =>
      new Promise((resolve) => {
        asked.push({ day, answer: (result) => resolve(new BaseResponse({ code: result === null ? 500 : 200, result, msg: '服务繁忙' })) })
      }),
  )
  /** Waits for the next request, and responds to it. */
  const answerNext = async (asking: Promise<boolean>, result: string | null) => {
    const count = asked.length
    await expect.poll(() => asked.length).toBe(count + 1)
    asked.at(-1)!.answer(result)
    return asking
  }
  return { calendar, asked, read, answerNext }
}

test('follows the default until a choice of the user has loaded', async () => {
  const { calendar, read, answerNext } = figures()
  await answerNext(read.load(), 'one')
  expect(read).toMatchObject({ value: 'one', loadedChoice: { day: 1, name: '第1日' }, isOutdated: false })

  expect(await answerNext(read.choose({ day: 9 }), null)).toBe(false)
  expect(read).toMatchObject({ value: 'one', choice: { day: 1 }, isOutdated: false, failure: '服务繁忙' })
  calendar.today = 2
  await answerNext(read.load(), 'two')
  expect(read).toMatchObject({ value: 'two', loadedChoice: { day: 2 } })

  await answerNext(read.choose({ day: 9 }), 'nine')
  calendar.today = 3
  await answerNext(read.load(), 'nine again')
  expect(read).toMatchObject({ value: 'nine again', loadedChoice: { day: 9, name: '第9日' } })
})

test('shows the newest choice, even if earlier requests fail or respond late', async () => {
  const { asked, read } = figures()
  const readings: Promise<boolean>[] = []
  for (const ask of [read.load, () => read.choose({ day: 5 }), read.load]) {
    readings.push(ask())
    await expect.poll(() => asked).toHaveLength(readings.length)
  }
  asked[1]!.answer(null)
  asked[2]!.answer('five')
  expect(await Promise.all(readings)).toEqual([true, true, true])
  asked[0]!.answer('one')
  await Promise.resolve()
  expect(read).toMatchObject({ value: 'five', choice: { day: 5 }, loadedChoice: { day: 5 } })
})

test('fails if `completeChoice` fails, and is empty if `getParams` returns null', async () => {
  const { calendar, asked, read, answerNext } = figures()
  calendar.hasNames = false
  expect(await read.load()).toBe(false)
  expect(read).toMatchObject({ status: 'failed', failure: '没有日历', isOutdated: true })
  calendar.hasNames = true
  await answerNext(read.load(), 'one')

  expect(await read.choose({ day: 0 })).toBe(true)
  expect(read).toMatchObject({ value: null, loadedChoice: { day: 0 }, isOutdated: false })
  expect(asked).toHaveLength(1)
})
