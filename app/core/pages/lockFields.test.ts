import { expect, test } from 'vitest'
import { areFieldsLocked, lockFields } from './lockFields'
import type { Route } from './navigator'

test('a page stays disabled until all its pending work has ended, even if some of it fails', async () => {
  const [page, other] = [{ id: 1 }, { id: 2 }] as unknown as Route[]
  const [inner, outer] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()]
  const held = lockFields(page!, outer.promise)
  const heldAgain = lockFields(page!, inner.promise)
  inner.reject(new Error('the line is cut'))
  await expect(heldAgain).rejects.toThrow()
  expect([areFieldsLocked(page!), areFieldsLocked(other!)]).toEqual([true, false])
  outer.resolve()
  await held
  expect(areFieldsLocked(page!)).toBe(false)
})
