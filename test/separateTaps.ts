import { type Locator, page } from 'vitest/browser'

/** Two clicks of a test are two taps, however quickly they follow: for events, a second goes by in between. */
let seconds = 0
const timeStamp = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!
Object.defineProperty(Event.prototype, 'timeStamp', {
  ...timeStamp,
  get() {
    return timeStamp.get!.call(this) + seconds * 1000
  },
})

const { prototype } = page.getByText('').constructor as unknown as { prototype: Locator }
const { click } = prototype
prototype.click = function (options) {
  seconds++
  return click.call(this, options)
}
