import { type PointerEvent, useRef } from 'react'

const minDistance = 8
/** In pixels. An element has to be pushed by a third of its height to leave the screen, but never further than this. */
const maxDistanceToLeave = 60
/** In pixels per millisecond. A faster movement pushes the element away over any distance. */
const flickSpeed = 0.4

/** Whether the finger is on a list, a wheel, a slider or the like, which handles the movement itself. */
function isHandledInside({ target, currentTarget }: PointerEvent): boolean {
  for (let element = target as Element | null; element && element !== currentTarget; element = element.parentElement) {
    const { overflowY, touchAction } = getComputedStyle(element)
    if (overflowY === 'auto' || touchAction === 'none') return true
  }
  return false
}

/**
 * Lets the user push an element off the screen, down or up. If it is not pushed far enough, it returns to its place. The element
 * needs `touch-action: none` and a transition of `translate`. Its content can still be scrolled.
 */
export function useSwipeAway(direction: 'down' | 'up', onAway: () => void) {
  const swipeStart = useRef<{ y: number; time: number; isMoving: boolean } | null>(null)
  const sign = direction === 'down' ? 1 : -1
  const distanceOf = (event: PointerEvent) => (swipeStart.current ? (event.clientY - swipeStart.current.y) * sign : 0)

  const moveBack = ({ currentTarget: { style } }: PointerEvent<HTMLElement>) => {
    swipeStart.current = null
    style.transition = ''
    style.translate = ''
  }
  return {
    onPointerDown(event: PointerEvent<HTMLElement>) {
      if (!isHandledInside(event)) swipeStart.current = { y: event.clientY, time: event.timeStamp, isMoving: false }
    },
    onPointerMove(event: PointerEvent<HTMLElement>) {
      if (!swipeStart.current || (!swipeStart.current.isMoving && distanceOf(event) < minDistance)) return
      const { currentTarget } = event
      if (!swipeStart.current.isMoving) currentTarget.setPointerCapture(event.pointerId)
      swipeStart.current.isMoving = true
      currentTarget.style.transition = 'none'
      currentTarget.style.translate = `0 ${Math.max(0, distanceOf(event)) * sign}px`
    },
    onPointerUp(event: PointerEvent<HTMLElement>) {
      const distance = distanceOf(event)
      const speed = distance / (event.timeStamp - (swipeStart.current?.time ?? 0))
      const distanceToLeave = Math.min(maxDistanceToLeave, event.currentTarget.offsetHeight / 3)
      const isPushedAway = swipeStart.current?.isMoving && (distance > distanceToLeave || speed > flickSpeed)
      moveBack(event)
      if (!isPushedAway) return
      event.currentTarget.style.translate = `0 ${120 * sign}%`
      onAway()
    },
    onPointerCancel: moveBack,
  }
}
