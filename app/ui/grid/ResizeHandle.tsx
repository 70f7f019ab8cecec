import { type PointerEvent, useEffect, useRef } from 'react'
import styles from './DataGrid.module.css'

const minWidth = 40
/** In pixels. A finger that moves less is only tapping. */
const slack = 4
/** How long a finger has to rest on the edge before it can drag it. A finger that moves earlier scrolls the table. */
const holdMs = 300

interface ResizeHandleProps {
  /** The column's current width. */
  width: number
  scale: number
  onResize: (width: number) => void
  /** Called after a tap, because the handle covers a part of the title. */
  onTap?: () => void
}

/** The edge of a column's title. Dragging it changes the width of the column. */
export function ResizeHandle({ width, scale, onResize, onTap }: ResizeHandleProps) {
  const handle = useRef<HTMLSpanElement>(null)
  const start = useRef<{ x: number; width: number; draggableFrom: number; isDragged: boolean } | null>(null)
  useEffect(() => {
    const preventScroll = (event: TouchEvent) => {
      if (start.current && event.timeStamp >= start.current.draggableFrom) event.preventDefault()
    }
    const element = handle.current!
    element.addEventListener('touchmove', preventScroll, { passive: false })
    return () => element.removeEventListener('touchmove', preventScroll)
  }, [])

  const begin = ({ currentTarget, pointerId, pointerType, clientX, timeStamp }: PointerEvent) => {
    currentTarget.setPointerCapture(pointerId)
    start.current = { x: clientX, width, draggableFrom: timeStamp + (pointerType === 'touch' ? holdMs : 0), isDragged: false }
  }
  const drag = ({ clientX, timeStamp }: PointerEvent) => {
    if (!start.current) return
    const moved = clientX - start.current.x
    if (!start.current.isDragged && Math.abs(moved) <= slack) return
    if (!start.current.isDragged && timeStamp < start.current.draggableFrom) return drop()
    start.current.isDragged = true
    onResize(Math.max(start.current.width + moved / scale, minWidth))
  }
  const drop = () => {
    start.current = null
  }
  const end = () => {
    if (start.current?.isDragged === false) onTap?.()
    drop()
  }
  return (
    <span
      ref={handle}
      className={styles.handle}
      aria-hidden
      onPointerDown={begin}
      onPointerMove={drag}
      onPointerUp={end}
      onPointerCancel={drop}
      onClick={(event) => event.stopPropagation()}
    />
  )
}
