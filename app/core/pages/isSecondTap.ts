const quickMs = 400
const samePlace = 24

interface Touch {
  time: number
  x: number
  y: number
}

let before: Touch | undefined
let latest: Touch | undefined
window.addEventListener(
  'pointerdown',
  ({ timeStamp: time, clientX: x, clientY: y }) => {
    before = latest
    latest = { time, x, y }
  },
  true,
)

/** The touch just now was the second of a double tap. A browser counts clicks only, and only those on the same element. */
export const isSecondTap = () =>
  before !== undefined &&
  latest !== undefined &&
  latest.time - before.time < quickMs &&
  Math.hypot(latest.x - before.x, latest.y - before.y) < samePlace
