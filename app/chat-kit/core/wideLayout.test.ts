import { expect, test } from 'vitest'
import { fitsWideLayout } from './wideLayout'

test.each([
  ['a phone', 375, 812, false],
  ['a phone on its side', 812, 375, false],
  ['a tablet', 375, 500, false],
  ['a tablet on its side', 812, 507, true],
  ['a computer', 1280, 800, true],
])('whether %s (%i × %i) gets the wide layout: %s', (_, width, height, expected) => {
  expect(fitsWideLayout(width, height)).toBe(expected)
})
