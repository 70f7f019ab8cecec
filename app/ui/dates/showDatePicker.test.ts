import dayjs from 'dayjs'
import { expect, onTestFinished, test } from 'vitest'
import { cdp, page } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { DateChoice } from './DateChoice'
import { showDatePicker } from './showDatePicker'

const bounds = { min: new Date(2020, 2, 10, 8, 30), max: new Date(2030, 1, 20) }

test.each([
  ['the unchanged start', '2024-05-06 09:07:03', [], '2024-05-06 09:07:03'],
  ['a time with zero seconds after a change', '2024-05-06 09:07:03', [{ 时: 14 }, { 日: 7 }], '2024-05-07 14:07:00'],
  ['the last day of a shorter month', '2023-01-31', [{ 月: 2 }], '2023-02-28 00:00:00'],
  ['the last day of February in a leap year', '2024-01-31', [{ 月: 2 }], '2024-02-29 00:00:00'],
  ['the original day after passing a shorter month', '2023-01-31', [{ 月: 2 }, { 月: 3 }], '2023-03-31 00:00:00'],
  ['the earliest date instead of an earlier one', '2024-01-01 07:15', [{ 年: 2020 }], '2020-03-10 08:30:00'],
  ['the latest date instead of a later one', '2024-12-24 09:07', [{ 年: 2030 }], '2030-02-20 00:00:00'],
  ['the original date after reaching a bound and turning back', '2024-12-24 09:07', [{ 年: 2030 }, { 年: 2029 }], '2029-12-24 09:07:00'],
])('the date picker returns %s', (_, start, turns, date) => {
  const choice = new DateChoice('minute', { start: dayjs(start).toDate(), ...bounds })
  for (const turn of turns) for (const [unit, value] of Object.entries(turn)) choice.turn('年月日时分'.indexOf(unit), value)
  expect(dayjs(choice.date).format('YYYY-MM-DD HH:mm:ss')).toBe(date)
})

test('applies the values of all wheels that turn at the same time', async () => {
  await openApp('/searchCustomers')
  const chosenDate = showDatePicker({ precision: 'minute', start: '2023-01-01' })
  await expect.element(page.getByRole('dialog', { name: '选择时间' })).toBeVisible()
  for (const [unit, index] of Object.entries({ 年: 54, 月: 1, 日: 28, 时: 14, 分: 5 }))
    page.getByRole('spinbutton', { name: unit }).element().scrollTop = index * 50
  await expect.element(page.getByRole('spinbutton', { name: '分' })).toHaveAttribute('aria-valuetext', '5分')
  await button('确认').click()
  expect(await chosenDate).toBe('2024-02-29 14:05:00')
})

test('opens with the previous date, also in time zones west of Greenwich', async () => {
  const setTimeZone = async (timezoneId: string) => void (await cdp().send('Emulation.setTimezoneOverride', { timezoneId }))
  await setTimeZone('America/New_York')
  onTestFinished(() => setTimeZone(''))
  await openApp('/searchCustomers')
  const chosenDate = showDatePicker({ start: '2025-03-01' })
  await button('确认').click()
  expect(await chosenDate).toBe('2025-03-01')
})
