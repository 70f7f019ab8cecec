import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { ChosenAnswer } from './ChosenAnswer'

interface Day {
  day: number
  /** Comes from the back end. */
  name?: string
}

/** Figures of a day, which is today until another one is chosen. Each question is answered when the test says so. */
function figures() {
  const calendar = { today: 1, hasNames: true }
  const asked: { day: number; answer(result: string | null): void }[] = []
  const read = new ChosenAnswer<string, Day, { day: number }>(
    {
      start: () => ({ day: calendar.today }),
      complete: async ({ day }) =>
        new BaseResponse({ code: calendar.hasNames ? 200 : 500, result: { day, name: `第${day}日` }, msg: '没有日历' }),
      by: ({ day }) => (day === 0 ? null : { day }),
    },
    ({ day }) =>
      new Promise((resolve) => {
        asked.push({ day, answer: (result) => resolve(new BaseResponse({ code: result === null ? 500 : 200, result, msg: '服务繁忙' })) })
      }),
  )
  /** Waits until the question has been asked. */
  const answerNext = async (asking: Promise<boolean>, result: string | null) => {
    const count = asked.length
    await expect.poll(() => asked.length).toBe(count + 1)
    asked.at(-1)!.answer(result)
    return asking
  }
  return { calendar, asked, read, answerNext }
}

test('follows the day until the user has chosen one, and goes on to do so where the chosen one fails', async () => {
  const { calendar, read, answerNext } = figures()
  await answerNext(read.read(), 'one')
  expect(read).toMatchObject({ value: 'one', shown: { day: 1, name: '第1日' }, isOutdated: false })

  expect(await answerNext(read.choose({ day: 9 }), null)).toBe(false)
  expect(read).toMatchObject({ value: 'one', choice: { day: 1 }, isOutdated: false, failure: '服务繁忙' })
  calendar.today = 2
  await answerNext(read.read(), 'two')
  expect(read).toMatchObject({ value: 'two', shown: { day: 2 } })

  await answerNext(read.choose({ day: 9 }), 'nine')
  calendar.today = 3
  await answerNext(read.read(), 'nine again')
  expect(read).toMatchObject({ value: 'nine again', shown: { day: 9, name: '第9日' } })
})

test('the newest choice is what is shown, whatever was asked before it comes late or fails', async () => {
  const { asked, read } = figures()
  const readings: Promise<boolean>[] = []
  for (const ask of [read.read, () => read.choose({ day: 5 }), read.read]) {
    readings.push(ask())
    await expect.poll(() => asked).toHaveLength(readings.length)
  }
  asked[1]!.answer(null)
  asked[2]!.answer('five')
  expect(await Promise.all(readings)).toEqual([true, true, true])
  asked[0]!.answer('one')
  await Promise.resolve()
  expect(read).toMatchObject({ value: 'five', choice: { day: 5 }, shown: { day: 5 } })
})

test('what a choice lacks and can not be had fails it; one that leaves nothing to ask for shows nothing', async () => {
  const { calendar, asked, read, answerNext } = figures()
  calendar.hasNames = false
  expect(await read.read()).toBe(false)
  expect(read).toMatchObject({ status: 'failed', failure: '没有日历', isOutdated: true })
  calendar.hasNames = true
  await answerNext(read.read(), 'one')

  expect(await read.choose({ day: 0 })).toBe(true)
  expect(read).toMatchObject({ value: null, shown: { day: 0 }, isOutdated: false })
  expect(asked).toHaveLength(1)
})
