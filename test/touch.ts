import { cdp } from 'vitest/browser'
import { navigator } from '../app/core/pages/navigator'

interface Point {
  x: number
  y: number
}

const phone = () => cdp() as unknown as { send(command: string, values: object): Promise<void> }
const touch = (type: string, timestamp: number, ...points: Point[]) =>
  phone().send('Input.dispatchTouchEvent', { type, timestamp, touchPoints: points.map(toScreen) })

/** Converts a point on the test page to the window, in which the page's iframe may be scaled down. */
function toScreen({ x, y }: Point): Point {
  const { left, top, width } = window.frameElement!.getBoundingClientRect()
  const scale = width / window.innerWidth
  return { x: left + x * scale, y: top + y * scale }
}

/** `at` is the time of the tap. Set it for quick successive taps, because their real times depend on the machine. */
export async function tap(point: Point, at = Date.now()) {
  await touch('touchStart', at / 1000, point)
  await touch('touchEnd', at / 1000)
}

/** Clicks like a finger, `ms` after the top page or dialog has appeared. Returns false if the click was prevented. */
export function clickAfter(ms: number, target: Element): boolean {
  const click = new PointerEvent('click', { bubbles: true, cancelable: true, pointerType: 'touch' })
  Object.defineProperty(click, 'timeStamp', { value: navigator.routes.at(-1)!.shownAt + ms })
  return target.dispatchEvent(click)
}

const nextFrame = () => new Promise(requestAnimationFrame)

/**
 * Swipes with real touch events, which the elements under the finger can prevent. Their timestamps make the speed independent of
 * the machine. The finger rests before it is lifted, so that no fling follows.
 */
export async function swipe(from: Point, to: Point, { restsMs = 0 } = {}) {
  await nextFrame()
  await nextFrame() // now the latest changes are on the screen
  const start = Date.now()
  const timestampAfter = (steps: number) => (start + restsMs + steps * 10) / 1000
  await touch('touchStart', start / 1000, from)
  await new Promise((resolve) => setTimeout(resolve, restsMs))
  for (let step = 1; step <= 8; step++) {
    await touch('touchMove', timestampAfter(step), { x: from.x + ((to.x - from.x) * step) / 8, y: from.y + ((to.y - from.y) * step) / 8 })
    await nextFrame() // otherwise a busy browser merges the moves into one, which is no swipe
  }
  await touch('touchEnd', timestampAfter(20))
}
