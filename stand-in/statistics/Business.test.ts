/*
 * Checks that sales add up to the same total however a month is divided, using generated orders
 * and those of the named customers.
 */
import { expect, test } from 'vitest'
import { createPeople } from '../people'
import { Business, sum } from './Business'
import { periodOf, weeksOf } from './periods'

test('the sales of a month are the sum of its weeks, of its days and of its sellers', () => {
  const business = new Business(createPeople())
  const { dealers, departments } = business.sellers
  const sellers = [...dealers, ...departments]
  const month = periodOf('month')
  const total = business.salesIn(month).of(...sellers)
  const weeks = weeksOf(month.from)
  // The last two digits of the month's end give the number of days: 31 leads to days 01 to 31.
  const days = Array.from({ length: Number(month.to.slice(-2)) }, (_, index) => month.from.slice(0, 8) + String(index + 1).padStart(2, '0'))

  // Without any sales, the comparisons below would hold trivially.
  expect(total.userCount).toBeGreaterThan(0)
  expect(sum(weeks.map(({ start, end }) => business.salesIn({ from: start, to: end }).of(...sellers)))).toEqual(total)
  expect(sum(days.map((day) => business.salesIn(periodOf('day', day)).of(...sellers)))).toEqual(total)
  expect(sum(sellers.map((seller) => business.salesIn(month).of(seller)))).toEqual(total)
})
