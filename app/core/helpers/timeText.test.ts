import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { timeText } from './timeText'

test.each([
  [`${dayjs().year()}-03-07 09:05:59`, '03-07 09:05'],
  [`${dayjs().year()}-03-07`, '03-07'],
  ['1999-12-31 23:59:59', '1999-12-31 23:59'],
  ['1999/12/31', '1999-12-31'],
  ['待定', '待定'],
  ['2025', '2025'],
  [null, ''],
])('the time %s is shown as "%s"', (time, text) => {
  expect(timeText(time)).toBe(text)
})
