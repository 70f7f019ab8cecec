import { expect, test } from 'vitest'
import { util } from './index'

test('hashes texts of every length around a block as others do', () => {
  const texts = Array.from({ length: 131 }, (_, length) => 'a'.repeat(length))
  const digests = texts.map((text) => util.md5Hex(new TextEncoder().encode(text)))
  expect(util.md5Hex(new TextEncoder().encode(digests.join('')))).toBe('dc15a7096e621b7f0679b8ac9d383e7f')
  expect(util.sha1Hex(texts.map(util.sha1Hex).join(''))).toBe('e9a26226834c1decc620e4a7df67e181b336a6b8')
  expect(util.sha1Hex('法律问题')).toBe('5d2b6e7c4485d201c8b632bfdf4063a9afc941d9')
})

test.each([
  ['密钥', 'eb23298e78da744722affc0f939326264951ce16'],
  ['k'.repeat(80), 'd5957a4336691ef05b2761c61d2365df3e00a48b'],
])('signs with the key "%s"', (key, signature) => {
  expect(util.hmacSha1Hex('1700000000;1700001200', key)).toBe(signature)
})

test('hashes beside the page', async () => {
  expect(await util.runInWorker(util.md5Hex, new TextEncoder().encode('the package'))).toBe('3c2b37c8fe170986ed7a4c96476371e9')
  await expect(util.runInWorker(() => missing, null)).rejects.toThrow('missing')
})
declare const missing: unknown

test('ids and times never repeat', () => {
  const ids = Array.from({ length: 1000 }, util.uuidV1)
  expect(new Set(ids).size).toBe(1000)
  expect(ids[0]).toMatch(/^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  expect(util.uuidV4()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
})
