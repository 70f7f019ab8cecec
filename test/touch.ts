import { cdp } from 'vitest/browser'

interface Point {
  x: number
  y: number
}

const phone = () => cdp() as unknown as { send(command: string, values: object): Promise<void> }
const touch = (type: string, ...points: Point[]) => phone().send('Input.dispatchTouchEvent', { type, touchPoints: points.map(onScreen) })

/** The page of a test lies in a frame, which is drawn smaller where the window is lower. */
function onScreen({ x, y }: Point): Point {
  const { left, top, width } = window.frameElement!.getBoundingClientRect()
  const scale = width / window.innerWidth
  return { x: left + x * scale, y: top + y * scale }
}

/** Moves a real finger over the screen, so that whatever lies under it may object. */
export async function swipe(from: Point, to: Point, { restsMs = 0 } = {}) {
  await touch('touchStart', from)
  await new Promise((resolve) => setTimeout(resolve, restsMs))
  for (let step = 1; step <= 8; step++)
    await touch('touchMove', { x: from.x + ((to.x - from.x) * step) / 8, y: from.y + ((to.y - from.y) * step) / 8 })
  await touch('touchEnd')
}
