import { cdp } from 'vitest/browser'
import { navigator } from '../app/core/pages/navigator'

interface Point {
  x: number
  y: number
}

const phone = () => cdp() as unknown as { send(command: string, values: object): Promise<void> }
const touch = (type: string, timestamp: number, ...points: Point[]) =>
  phone().send('Input.dispatchTouchEvent', { type, timestamp, touchPoints: points.map(onScreen) })

/** The page of a test lies in a frame, which is drawn smaller where the window is lower. */
function onScreen({ x, y }: Point): Point {
  const { left, top, width } = window.frameElement!.getBoundingClientRect()
  const scale = width / window.innerWidth
  return { x: left + x * scale, y: top + y * scale }
}

/** Where several follow each other, `at` tells when: they come as quickly as the test sends them. */
export async function tap(point: Point, at = Date.now()) {
  await touch('touchStart', at / 1000, point)
  await touch('touchEnd', at / 1000)
}

/** The click of a finger, so long after the page or question on top has come up. Answers whether it counts. */
export function clickAfter(ms: number, target: Element): boolean {
  const click = new PointerEvent('click', { bubbles: true, cancelable: true, pointerType: 'touch' })
  Object.defineProperty(click, 'timeStamp', { value: navigator.routes.at(-1)!.shownAt + ms })
  return target.dispatchEvent(click)
}

const nextFrame = () => new Promise(requestAnimationFrame)

/**
 * Moves a real finger over the screen, so that whatever lies under it may object. By its times it is as quick on a busy
 * machine, and stops before it leaves, so that nothing goes on by itself.
 */
export async function swipe(from: Point, to: Point, { restsMs = 0 } = {}) {
  await nextFrame()
  await nextFrame() // what was only just drawn is on the screen now
  const start = Date.now()
  const after = (steps: number) => (start + restsMs + steps * 10) / 1000
  await touch('touchStart', start / 1000, from)
  await new Promise((resolve) => setTimeout(resolve, restsMs))
  for (let step = 1; step <= 8; step++) {
    await touch('touchMove', after(step), { x: from.x + ((to.x - from.x) * step) / 8, y: from.y + ((to.y - from.y) * step) / 8 })
    await nextFrame() // else a busy browser makes one move of several, and of a single one no swipe
  }
  await touch('touchEnd', after(20))
}
