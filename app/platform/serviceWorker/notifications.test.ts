import { expect, onTestFinished, test, vi } from 'vitest'

test('a tap on a notification opens the app even if the storage is full', async () => {
  const focus = vi.fn()
  vi.stubGlobal('clients', { matchAll: async () => [{ frameType: 'top-level', url: '/', focus }] })
  onTestFinished(() => void vi.unstubAllGlobals())
  vi.spyOn(Cache.prototype, 'put').mockRejectedValue(new DOMException('', 'QuotaExceededError'))
  await import('./notifications')
  const notification = { close() {}, data: { owner: 'notifications', payload: null } }
  window.dispatchEvent(Object.assign(new Event('notificationclick'), { notification, action: '', waitUntil() {} }))
  await expect.poll(() => focus).toHaveBeenCalledOnce()
})
