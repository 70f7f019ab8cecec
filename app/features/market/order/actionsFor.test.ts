import { expect, test } from 'vitest'
import { actionsFor } from './actionsFor'

const [publisher, applicant, onlooker] = [{ isSelf: true }, { isSelf: false, hasRecruited: true }, { isSelf: false, hasRecruited: false }]

test.each([
  [0, ['revoke'], ['takeBackOffer'], ['offer']],
  [1, ['complete', 'refund'], ['takeBackOffer'], ['offer']],
  [2, ['complain'], [], []],
  [3, ['keep'], [], []],
  [4, [], [], []],
  [5, [], ['takeBackOffer'], ['offer']],
])('an order with status %i offers different actions to its publisher, an applicant and other lawyers', (orderStatus, ...expected) => {
  const actions = [publisher, applicant, onlooker].map((viewer) => actionsFor({ hasRecruited: null, ...viewer, orderStatus }, true))
  expect(actions).toEqual(expected)
  expect(actionsFor({ isSelf: null, hasRecruited: null, orderStatus }, true)).toEqual(expected[2])
})

test('a second refund can’t be requested while the first one is under review', () => {
  expect(actionsFor({ ...publisher, hasRecruited: null, orderStatus: 1, refundStatus: 1 }, true)).toEqual(['complete'])
})

test('while the marketplace is closed, only open orders have a button for offers, and only completed ones for complaints', () => {
  const actionsInEachStatus = (viewer: { isSelf: boolean; hasRecruited?: boolean }) =>
    [0, 1, 2, 3, 4, 5].map((orderStatus) => actionsFor({ hasRecruited: null, ...viewer, orderStatus }, false))
  expect(actionsInEachStatus(publisher)).toEqual([['offer'], [], ['complain'], [], [], []])
  expect(actionsInEachStatus(applicant)).toEqual([['takeBackOffer'], [], [], [], [], []])
})
