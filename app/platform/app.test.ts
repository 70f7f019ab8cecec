import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { app } from './app'

afterEach(() => page.viewport(375, 812))

test('each press of the back key is heard, also without a touch in between', async () => {
  const back = vi.fn(() => true)
  onTestFinished(app.onBack(back))
  document.body.click()
  for (const press of [1, 2, 3]) {
    history.back()
    await expect.poll(() => back).toHaveBeenCalledTimes(press)
  }
  history.go(-history.state) // as Firefox does, where nobody has touched the page in between
  await expect.poll(() => back).toHaveBeenCalledTimes(4)
  expect(navigation.canGoBack).toBe(true)
})

test('one press closes one page, however often the app came to the screen before anybody touched it', async () => {
  const back = vi.fn(() => true)
  onTestFinished(app.onBack(back))
  for (const _ of ['first', 'again']) {
    history.replaceState(null, '')
    app.holdBackKey()
  }
  await userEvent.keyboard('{Escape}')
  expect(back).toHaveBeenCalledOnce()
})

test('the second of two quick presses does not close the app', async () => {
  const back = vi.fn(() => false).mockReturnValueOnce(true)
  onTestFinished(app.onBack(back))
  const go = vi.spyOn(history, 'go').mockReturnValue()
  onTestFinished(() => go.mockRestore())
  document.body.click()
  const press = async (time: number) => {
    history.back()
    await expect.poll(() => back).toHaveBeenCalledTimes(time)
  }
  vi.setSystemTime(Date.now())
  onTestFinished(() => void vi.useRealTimers())
  await press(1)
  await press(2)
  expect(go).not.toHaveBeenCalled()
  vi.setSystemTime(Date.now() + 1000)
  await press(3)
  expect(go).toHaveBeenCalledOnce()
})

test('the screen may go dark again, also where it was to stay on twice at once', async () => {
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
  ['a phone', 412, 'portrait-primary', 375],
  ['one on its side', 915, 'landscape-primary', 812],
  ['half of one on its side', 457, 'landscape-primary', 375],
  ['one that is unfolded', 690, 'portrait-primary', 599],
])('%s shows all at its size', (_, width, type, wanted) => {
  const viewport = Object.assign(document.createElement('meta'), { name: 'viewport', content: 'width=100, viewport-fit=cover' })
  document.head.prepend(viewport)
  onTestFinished(() => viewport.remove())
  vi.spyOn(window, 'outerWidth', 'get').mockReturnValue(width)
  vi.spyOn(screen.orientation, 'type', 'get').mockReturnValue(type as OrientationType)
  onTestFinished(() => void vi.restoreAllMocks())
  window.dispatchEvent(new Event('resize'))
  expect(viewport.content).toBe(`width=${wanted}, viewport-fit=cover`)
})

test('tells how much room the keyboard takes, but not another app that shares the screen', async () => {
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

  // The screen was divided in the middle of a word.
  await page.viewport(375, 512)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: true, height: 300 })
  field.blur()
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: false, height: 0 })
})
