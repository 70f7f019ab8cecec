import { afterEach, expect, test, vi } from 'vitest'
import { permissions } from './permissions'

afterEach(() => vi.restoreAllMocks())

/** Mocks the permission before and after the browser asks the user, and the result of opening the camera or microphone. */
function mockPermission(before: PermissionState, after: PermissionState, failure?: string) {
  vi.spyOn(navigator.permissions, 'query')
    .mockResolvedValue({ state: after } as PermissionStatus)
    .mockResolvedValueOnce({ state: before } as PermissionStatus)
  const getUserMedia = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  if (failure) getUserMedia.mockRejectedValue(new DOMException('', failure))
  else getUserMedia.mockResolvedValue(new MediaStream())
  return getUserMedia
}

test.each([
  { name: 'the user dismisses it', before: 'prompt', after: 'prompt', failure: 'NotAllowedError', status: 'denied' },
  { name: 'the user refuses it', before: 'prompt', after: 'denied', failure: 'NotAllowedError', status: 'permanentlyDenied' },
  { name: 'there is no camera', before: 'prompt', after: 'prompt', failure: 'NotFoundError', status: 'restricted' },
  { name: 'the user allows it', before: 'prompt', after: 'granted', status: 'granted' },
] as const)('a request for the camera returns $status if $name', async ({ before, after, status, ...rest }) => {
  mockPermission(before, after, 'failure' in rest ? rest.failure : undefined)
  expect(await permissions.request('camera')).toBe(status)
})

test('requests a permission only once, even if the browser still reports "prompt"', async () => {
  const getUserMedia = mockPermission('prompt', 'prompt')
  for (const _press of [1, 2]) expect(await permissions.request('microphone')).toBe('granted')
  expect(getUserMedia).toHaveBeenCalledOnce()
})

test('does not ask again after a refusal, and never asks for access to files', async () => {
  const getUserMedia = mockPermission('denied', 'denied')
  expect(await permissions.request('microphone')).toBe('permanentlyDenied')
  for (const kind of ['storage', 'photos'] as const) expect(await permissions.request(kind)).toBe('granted')
  expect(getUserMedia).not.toHaveBeenCalled()
})
