import { type Locator, page } from 'vitest/browser'

/** Two clicks of a test are two taps, however quickly they follow: a finger has been elsewhere in between. */
const { prototype } = page.getByText('').constructor as unknown as { prototype: Locator }
const { click } = prototype
prototype.click = function (options) {
  window.dispatchEvent(new PointerEvent('pointerdown', { clientX: -100, clientY: -100 }))
  return click.call(this, options)
}
