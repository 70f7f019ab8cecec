/*
 * Checks the three steps from a response to the axis of the chart: reading the amounts, finding
 * the upper end and placing the labels.
 */
import { expect, test } from 'vitest'
import { readJson } from '../../../records/json'
import { amountsOf, axisOf, upperBound } from './amounts'

// Entries that are no number become 0 instead of being dropped, so later bars keep their position.
test.each([
  ['[1200.5, 0.0, 7300.25]', [1200.5, 0, 7300.25]],
  ['[1200, 5000, 980.0, 1e4]', [1200, 5000, 980, 10_000]],
  ['[null, "", {}, 12]', [0, 0, 0, 12]],
  ['[]', []],
  ['null', null],
])('the response %s gives the bars %j', (json, amounts) => expect(amountsOf(readJson(json))).toEqual(amounts))

// 5000 itself stays, while 5000.01 moves on to 6000. 95,000 has the first digit 9, and (9 + 1) *
// 10,000 gives 100,000.
test.each([
  [[], 5000],
  [[4999.5], 5000],
  [[5000], 5000],
  [[12, 5000.01, 300], 6000],
  [[12_345.6], 20_000],
  [[95_000], 100_000],
  [[123_456], 200_000],
])('for the amounts %j the axis ends at %i', (amounts, bound) => expect(upperBound(amounts)).toBe(bound))

// For -300,000 the lower part is the longer one. Its bound of 400,000 in 4 steps makes each step
// 100,000, with 3 steps below zero and 1 above.
test.each([
  [[], [0, 1000, 2000, 3000, 4000, 5000]],
  [[7300.25], [0, 2000, 4000, 6000, 8000]],
  [[20_795], [0, 5000, 10_000, 15_000, 20_000, 25_000, 30_000]],
  [
    [-1200, 300],
    [-2000, -1000, 0, 1000, 2000, 3000, 4000, 5000],
  ],
  [
    [-300_000, 300],
    [-300_000, -200_000, -100_000, 0, 100_000],
  ],
])('for the amounts %j the axis has the labels %j', (amounts, labels) => expect(axisOf(amounts)).toEqual(labels))
