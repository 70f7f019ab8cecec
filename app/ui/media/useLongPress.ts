import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'
import { dropClick } from './dropClick'

const pressMs = 500
const slack = 8

/** Handlers for a finger that stays where it is; the tap that would follow is dropped. */
export function useLongPress(onLongPress: () => void) {
  const press = useRef({ timer: 0, x: 0, y: 0 })
  const end = () => clearTimeout(press.current.timer)
  useEffect(() => () => clearTimeout(press.current.timer), [])
  return {
    onPointerDown({ clientX: x, clientY: y }: PointerEvent) {
      end()
      const timer = window.setTimeout(() => {
        dropClick()
        onLongPress()
      }, pressMs)
      press.current = { timer, x, y }
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - press.current.x, clientY - press.current.y) > slack) end()
    },
    onPointerUp: end,
    onPointerCancel: end,
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  }
}
