const quickMs = 400
const samePlace = 24

interface Touch {
  time: number
  x: number
  y: number
}

let [before, latest]: Touch[] = [
  { time: 0, x: 0, y: 0 },
  { time: 0, x: 0, y: 0 },
]
window.addEventListener(
  'pointerdown',
  ({ timeStamp: time, clientX: x, clientY: y }) => {
    before = latest
    latest = { time, x, y }
  },
  true,
)

/** The touch just now was the second of a double tap. What the first one has opened is not meant by it. */
export const isSecondTap = () =>
  latest!.time - before!.time < quickMs && Math.hypot(latest!.x - before!.x, latest!.y - before!.y) < samePlace
