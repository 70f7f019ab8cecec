import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { app } from './app'

afterEach(() => page.viewport(375, 812))

test('each press of the back key is heard, also without a touch in between', async () => {
  const back = vi.fn(() => true)
  onTestFinished(app.onBack(back))
  window.dispatchEvent(new PointerEvent('pointerup'))
  for (const press of [1, 2, 3]) {
    history.back()
    await expect.poll(() => back).toHaveBeenCalledTimes(press)
  }
})

test('tells how much room the keyboard takes', async () => {
  const keyboard = vi.fn()
  onTestFinished(app.onKeyboard(keyboard))
  await page.viewport(375, 512)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: true, height: 300 })
  await page.viewport(375, 812)
  await expect.poll(() => keyboard).toHaveBeenLastCalledWith({ visible: false, height: 0 })
})
