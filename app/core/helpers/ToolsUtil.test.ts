import { expect, test } from 'vitest'
import { calculateSize, checkoutIsNumber, getEncryptedPhone } from './ToolsUtil'

test.each([
  [null, '0KB'],
  [1023, '1023B'],
  [1024, '1.00KB'],
  [1536, '1.50KB'],
  [1048576, '1024.00KB'],
  [1048577, '1.00MB'],
])('%s bytes are shown as %s', (bytes, text) => expect(calculateSize(bytes)).toBe(text))

test.each([
  ['12', true, true],
  ['12.5', false, true],
  ['.5', false, false],
  ['5.', false, false],
  ['1.2.3', false, false],
  ['1a', false, false],
  ['', false, false],
])('%j is accepted as a number: %s, and if decimals are allowed: %s', (text, isWholeNumber, isDecimalNumber) => {
  expect(checkoutIsNumber(text)).toBe(isWholeNumber)
  expect(checkoutIsNumber(text, { checkDouble: true })).toBe(isDecimalNumber)
})

test('hides the middle of a phone number', () => expect(getEncryptedPhone('13812345678')).toBe('138****5678'))
