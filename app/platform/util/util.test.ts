import { expect, test } from 'vitest'
import { util } from './index'

test('hashes and signs non-ASCII texts in the standard way', () => {
  expect(util.sha1Hex('法律问题')).toBe('5d2b6e7c4485d201c8b632bfdf4063a9afc941d9')
  expect(util.hmacSha1Hex('1700000000;1700001200', '密钥')).toBe('eb23298e78da744722affc0f939326264951ce16')
})

test('ids and times are unique, even on an insecure origin', () => {
  const ids = Array.from({ length: 1000 }, util.uuidV1)
  expect(new Set(ids).size).toBe(1000)
  expect(ids[0]).toMatch(/^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  const uuidV4Pattern = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/
  expect(util.uuidV4()).toMatch(uuidV4Pattern)
  const { randomUUID } = Crypto.prototype
  Object.assign(Crypto.prototype, { randomUUID: undefined })
  const uuids = [util.uuidV4(), util.uuidV4()]
  Object.assign(Crypto.prototype, { randomUUID })
  expect(uuids).toEqual([expect.stringMatching(uuidV4Pattern), expect.stringMatching(uuidV4Pattern)])
  expect(uuids[0]).not.toBe(uuids[1])
})
