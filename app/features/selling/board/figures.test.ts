import { expect, test } from 'vitest'
import { ConversationDataEntity } from '../../../records/investmentBoard'
import { axisTop } from './axisTop'
import { sectionsOf } from './sectionsOf'

test.each([
  [[0, 0], 5],
  [[10, 3], 10],
  [[11], 15],
  [[8, 21], 25],
])('the axis of a chart with the values %j ends at %i', (counts, axisEnd) => expect(axisTop(counts)).toBe(axisEnd))

test.each([
  [{ userCount: '30', legalCount: '60', allCount: '100' }, ['30.0%', '60.0%', '10.0%']],
  [{ userCount: '1', legalCount: '1', allCount: '3' }, ['33.0%', '33.0%', '34.0%']],
  [{ userCount: '29', legalCount: '0', allCount: '100' }, ['29.0%', '0.0%', '71.0%']],
  [{ userCount: '0', legalCount: '0', allCount: '0' }, []],
  [{ userCount: '3', legalCount: null, allCount: '9' }, []],
  [{ userCount: '5', legalCount: '6', allCount: '9' }, []],
])('the ring chart of the conversations %j shows the shares %j', (counts, texts) =>
  expect(sectionsOf(ConversationDataEntity.create(counts)).map(({ text }) => text)).toEqual(texts),
)
