/*
 * Checks who may overwrite and who may read stored files. The tests send requests straight to the
 * storage routes, without a server. Uploads follow the path of a client: fetch a grant, sign the
 * headers with it, then PUT under the path that the grant names. Both tests share one storage, so
 * a file written in one is still there in the other.
 */
import { expect, test } from 'vitest'
import type { OssEntity } from '../../app/records/files'
import { signRequest } from '../../app/services/uploads/signRequest'
import { createWorld } from '../World'
import { storage } from '.'

const files = storage(createWorld(['https://files.quillory.test']))

/**
 * Returns only the status, so that accepted and refused uploads can be compared alike. The token
 * is both signed and sent, and the file name is part of what is signed.
 */
async function upload(grant: OssEntity, name: string, text: string) {
  const token = grant.tempToken!
  const Authorization = signRequest(grant, { 'x-cos-security-token': token, Host: grant.domain! }, name)
  const { status } = await files.request(grant.domainPath + name, {
    method: 'PUT',
    headers: { Authorization, 'x-cos-security-token': token },
    body: text,
  })
  return status
}

test('a stored file can be overwritten only by its uploader', async () => {
  const grantFor = async (resourceType: number): Promise<OssEntity> =>
    (await (await files.request('/appapi/humanCommon/ossAuthorization', { method: 'POST', body: JSON.stringify({ resourceType }) })).json())
      .data
  const ownGrant = await grantFor(121)
  expect([await upload(ownGrant, 'a.mp3', '一'), await upload(ownGrant, 'a.mp3', '二')]).toEqual([200, 200])
  const { path, domainPath } = ownGrant
  // A fresh grant of the same type is still refused for a name that the first grant has written.
  expect(await upload(await grantFor(121), 'a.mp3', '三')).toBe(403)
  // This grant carries the first one's path in place of its own. The new name b.mp3 shows that the
  // refusal doesn't depend on an existing file.
  expect(await upload({ ...(await grantFor(122)), path, domainPath } as OssEntity, 'b.mp3', '三')).toBe(403)
  // Reading the text back proves that the refused uploads changed nothing.
  expect(await (await files.request(`${domainPath}a.mp3`)).text()).toBe('二')
})

test('a private file can be read only with a signed address, even if letters of its path are percent-encoded', async () => {
  const address = `https://files.quillory.test/stand-in-files/private/examples/${encodeURIComponent('委托书.pdf')}`
  const requestOptions = { method: 'POST', body: JSON.stringify({ url: address }) }
  const { data: signedAddress } = await (await files.request('/appapi/common/getDownloadUrl', requestOptions)).json()
  const statusOf = async (url: string) => (await files.request(url)).status
  // %70 is an encoded "p", so the third address names the same file as the second.
  expect([await statusOf(signedAddress), await statusOf(address), await statusOf(address.replace('private', '%70rivate'))]).toEqual([
    200, 403, 403,
  ])
})
