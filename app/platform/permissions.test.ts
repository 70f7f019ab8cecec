import { afterEach, expect, test, vi } from 'vitest'
import { permissions } from './permissions'

afterEach(() => vi.restoreAllMocks())

/** What the browser knows before and after the user was asked, and what using the device brings. */
function browserSays(before: PermissionState, after: PermissionState, failure?: string) {
  vi.spyOn(navigator.permissions, 'query')
    .mockResolvedValue({ state: after } as PermissionStatus)
    .mockResolvedValueOnce({ state: before } as PermissionStatus)
  const use = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  if (failure) use.mockRejectedValue(new DOMException('', failure))
  else use.mockResolvedValue(new MediaStream())
  return use
}

test.each([
  { name: 'waved away', before: 'prompt', after: 'prompt', failure: 'NotAllowedError', answer: 'denied' },
  { name: 'forbidden', before: 'prompt', after: 'denied', failure: 'NotAllowedError', answer: 'permanentlyDenied' },
  { name: 'a phone without a camera', before: 'prompt', after: 'prompt', failure: 'NotFoundError', answer: 'restricted' },
  { name: 'allowed', before: 'prompt', after: 'granted', answer: 'granted' },
] as const)('asks for the camera: $name', async ({ before, after, answer, ...rest }) => {
  browserSays(before, after, 'failure' in rest ? rest.failure : undefined)
  expect(await permissions.request('camera')).toBe(answer)
})

test('what was allowed counts, also where the browser would ask again', async () => {
  const use = browserSays('prompt', 'prompt')
  for (const _press of [1, 2]) expect(await permissions.request('microphone')).toBe('granted')
  expect(use).toHaveBeenCalledOnce()
})

test('asks nothing that is known, and nothing for the disk', async () => {
  const use = browserSays('denied', 'denied')
  expect(await permissions.request('microphone')).toBe('permanentlyDenied')
  for (const kind of ['storage', 'photos'] as const) expect(await permissions.request(kind)).toBe('granted')
  expect(use).not.toHaveBeenCalled()
})
