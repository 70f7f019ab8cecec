import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { app } from './app'

afterEach(() => page.viewport(375, 812))

test('every press of the back key is handled, even without a touch in between', async () => {
  const back = vi.fn(() => true)
  onTestFinished(app.onBack(back))
  document.body.click()
  for (const press of [1, 2, 3]) {
    history.back()
    await expect.poll(() => back).toHaveBeenCalledTimes(press)
  }
  history.go(-history.state) // Firefox goes back past all untouched guard entries at once
  await expect.poll(() => back).toHaveBeenCalledTimes(4)
  expect(navigation.canGoBack).toBe(true)
})

test('one press of the back key closes only one page, even if the app was shown several times before the first touch', async () => {
  const back = vi.fn(() => true)
  onTestFinished(app.onBack(back))
  for (const _ of ['first', 'again']) {
    history.replaceState(null, '')
    app.interceptBackKey()
  }
  await userEvent.keyboard('{Escape}')
  expect(back).toHaveBeenCalledOnce()
})

test('after the back key has closed a page, a quick second press does not close the app', async () => {
  const back = vi.fn(() => false).mockReturnValueOnce(true)
  onTestFinished(app.onBack(back))
  const go = vi.spyOn(history, 'go').mockReturnValue()
  onTestFinished(() => go.mockRestore())
  document.body.click()
  const press = async (pressCount: number) => {
    history.back()
    await expect.poll(() => back).toHaveBeenCalledTimes(pressCount)
  }
  vi.setSystemTime(Date.now())
  onTestFinished(() => void vi.useRealTimers())
  await press(1)
  await press(2)
  expect(go).not.toHaveBeenCalled()
  vi.setSystemTime(Date.now() + 1000)
  await press(3)
  expect(go).toHaveBeenCalledOnce()
  history.replaceState(null, '')
  // `go` is mocked, so simulate the arrival at the app's own entry. Otherwise the back key would do nothing in the next test.
  window.dispatchEvent(new PopStateEvent('popstate'))
})

test('releases the wake lock, even after two requests at the same time', async () => {
  const locks: { released: boolean }[] = []
  const request = vi.spyOn(navigator.wakeLock, 'request').mockImplementation(async () => {
    const release = async () => void Object.assign(lock, { released: true })
    const lock = { released: false, release }
    locks.push(lock)
    return lock as unknown as WakeLockSentinel
  })
  onTestFinished(() => request.mockRestore())
  await Promise.all([app.wakeLock.acquire(), app.wakeLock.acquire()])
  await app.wakeLock.release()
  expect(locks).toMatchObject([{ released: true }, { released: true }])
})

test.each([
  ['a phone in portrait', 412, 'portrait-primary', 375],
  ['a phone in landscape', 915, 'landscape-primary', 812],
  ['half of a landscape screen', 457, 'landscape-primary', 375],
  ['an unfolded phone', 690, 'portrait-primary', 599],
])('the viewport has the right width on %s', (_, width, type, expectedWidth) => {
  const viewport = Object.assign(document.createElement('meta'), { name: 'viewport', content: 'width=100, viewport-fit=cover' })
  document.head.prepend(viewport)
  onTestFinished(() => viewport.remove())
  vi.spyOn(window, 'outerWidth', 'get').mockReturnValue(width)
  vi.spyOn(screen.orientation, 'type', 'get').mockReturnValue(type as OrientationType)
  onTestFinished(() => void vi.restoreAllMocks())
  window.dispatchEvent(new Event('resize'))
  expect(viewport.content).toBe(`width=${expectedWidth}, viewport-fit=cover`)
})

test('reports the height of the keyboard, but not of another app in split screen', async () => {
  const keyboard = vi.fn()
  onTestFinished(app.onKeyboard(keyboard))
  for (const height of [500, 812]) {
    keyboard.mockClear()
    await page.viewport(375, height)
    await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: false, height: 0 })
  }

  const field = document.createElement('input')
  document.body.append(field)
  onTestFinished(() => field.remove())
  field.focus()
  await page.viewport(375, 512)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: true, height: 300 })
  await page.viewport(375, 812)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: false, height: 0 })

  // Split screen starts while the field has the focus.
  await page.viewport(375, 512)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: true, height: 300 })
  field.blur()
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: false, height: 0 })
})
