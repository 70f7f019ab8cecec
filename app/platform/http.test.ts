import { expect, onTestFinished, test, vi } from 'vitest'
import { http } from './http'

test('an upload fails when it stalls, but not because it takes long or the device sleeps meanwhile', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue()
  onTestFinished(() => send.mockRestore())
  const onFailure = vi.fn()
  http.send({ method: 'POST', url: '/upload', body: 'a long film' }).catch(onFailure)
  const { upload } = send.mock.contexts[0] as XMLHttpRequest
  for (let loaded = 1; loaded <= 5; loaded++) {
    await vi.advanceTimersByTimeAsync(14_000)
    upload.dispatchEvent(new ProgressEvent('progress', { loaded, total: 10 }))
  }
  vi.setSystemTime(Date.now() + 60_000) // the device has slept, and has not handled the events that arrived meanwhile
  await vi.advanceTimersByTimeAsync(15_000)
  expect(onFailure).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(onFailure).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ kind: 'sendTimeout' }))
})

test('loads an image again if scripts cannot read the cached copy', async () => {
  const fetchSpy = vi.spyOn(window, 'fetch').mockImplementation(async (_url, { cache } = {}) => {
    if (cache !== 'reload') throw new TypeError('Failed to fetch')
    return new Response('a picture')
  })
  onTestFinished(() => fetchSpy.mockRestore())
  expect(await (await http.getBytes('https://files.example/a.png')).text()).toBe('a picture')
})
