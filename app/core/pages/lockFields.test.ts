import { expect, test } from 'vitest'
import { areFieldsLocked, lockFields } from './lockFields'
import type { Route } from './navigator'

test('a page stays disabled until all its pending work has ended, even if some of it fails', async () => {
  const [page, otherPage] = [{ id: 1 }, { id: 2 }] as unknown as Route[]
  const [innerWork, outerWork] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()]
  const outerLock = lockFields(page!, outerWork.promise)
  const innerLock = lockFields(page!, innerWork.promise)
  innerWork.reject(new Error('offline'))
  await expect(innerLock).rejects.toThrow()
  expect([areFieldsLocked(page!), areFieldsLocked(otherPage!)]).toEqual([true, false])
  outerWork.resolve()
  await outerLock
  expect(areFieldsLocked(page!)).toBe(false)
})
