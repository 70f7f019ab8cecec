import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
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

test('tells how much room the keyboard takes', async () => {
  const keyboard = vi.fn()
  onTestFinished(app.onKeyboard(keyboard))
  await page.viewport(375, 512)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: true, height: 300 })
  await page.viewport(375, 812)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: false, height: 0 })
})
