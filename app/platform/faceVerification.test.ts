import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { faceVerification } from './faceVerification'

afterEach(() => vi.restoreAllMocks())

test.each([
  ['核验通过', '1'],
  ['取消', '0'],
])('choosing "%s" returns the result and turns the camera off', async (choice, success) => {
  const getUserMedia = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  const verification = faceVerification.start({ faceId: '', orderNo: '', nonce: '', sign: '', userId: '', appId: '' })
  await page.getByRole('button', { name: choice }).click()
  expect(await verification).toEqual({ success })
  const [track] = (await getUserMedia.mock.results[0]!.value).getTracks()
  await expect.poll(() => track.readyState).toBe('ended')
})
