import { type PointerEvent, useRef } from 'react'

const leastWay = 8
/** A third of what is pushed, but never more than this. */
const mostWayToLeave = 60
/** In pixels a millisecond: a flick leaves, however short. */
const flick = 0.4

/** A list, a wheel, a slider or the like: what it does with the finger is its own. */
function followsFinger({ target, currentTarget }: PointerEvent): boolean {
  for (let element = target as Element | null; element && element !== currentTarget; element = element.parentElement) {
    const { overflowY, touchAction } = getComputedStyle(element)
    if (overflowY === 'auto' || touchAction === 'none') return true
  }
  return false
}

/**
 * Lets a finger push something off the screen, down or up: it follows the finger, and goes back to its place when it was
 * not pushed far. For an element with `touch-action: none` and a transition of `translate`; what scrolls in it still does.
 */
export function useSwipeAway(direction: 'down' | 'up', onAway: () => void) {
  const start = useRef<{ y: number; time: number; isMoving: boolean } | null>(null)
  const sign = direction === 'down' ? 1 : -1
  const wayOf = (event: PointerEvent) => (start.current ? (event.clientY - start.current.y) * sign : 0)

  const rest = ({ currentTarget: { style } }: PointerEvent<HTMLElement>) => {
    start.current = null
    style.transition = ''
    style.translate = ''
  }
  return {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (!followsFinger(event)) start.current = { y: event.clientY, time: event.timeStamp, isMoving: false }
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      if (!start.current || (!start.current.isMoving && wayOf(event) < leastWay)) return
      const { currentTarget } = event
      if (!start.current.isMoving) currentTarget.setPointerCapture(event.pointerId)
      start.current.isMoving = true
      currentTarget.style.transition = 'none'
      currentTarget.style.translate = `0 ${Math.max(0, wayOf(event)) * sign}px`
    },
    onPointerUp(event: PointerEvent<HTMLElement>) {
      const way = wayOf(event)
      const speed = way / (event.timeStamp - (start.current?.time ?? 0))
      const wayToLeave = Math.min(mostWayToLeave, event.currentTarget.offsetHeight / 3)
      const isAway = start.current?.isMoving && (way > wayToLeave || speed > flick)
      rest(event)
      if (!isAway) return
      event.currentTarget.style.translate = `0 ${120 * sign}%`
      onAway()
    },
    onPointerCancel: rest,
  }
}
