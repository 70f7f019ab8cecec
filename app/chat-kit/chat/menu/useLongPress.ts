import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'

const longPressMs = 400
/** If the finger moves further than this, the user is scrolling, so it is no long press. */
const maxMovePx = 10

/** Calls `onLongPress` while the finger is still down. Ignores the click that follows when the finger is lifted. */
export function useLongPress(onLongPress: (finger: { x: number; y: number }) => void) {
  const press = useRef({ timer: 0, x: 0, y: 0, wasLong: false })
  const cancelPress = () => clearTimeout(press.current.timer)
  useEffect(() => () => clearTimeout(press.current.timer), [])
  return {
    onPointerDown: ({ isPrimary, button, clientX: x, clientY: y }: PointerEvent) => {
      cancelPress()
      const reportLongPress = () => {
        press.current.wasLong = true
        onLongPress({ x, y })
      }
      press.current = { timer: isPrimary && button === 0 ? window.setTimeout(reportLongPress, longPressMs) : 0, x, y, wasLong: false }
    },
    onPointerMove: ({ clientX, clientY }: PointerEvent) => {
      if (Math.hypot(clientX - press.current.x, clientY - press.current.y) > maxMovePx) cancelPress()
    },
    onPointerUp: cancelPress,
    onPointerCancel: cancelPress,
    onClickCapture: (event: MouseEvent) => {
      if (!press.current.wasLong) return
      event.stopPropagation()
      event.preventDefault() // otherwise a link opens
    },
    /** Prevents the browser's own menu for pictures and links. */
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  }
}
