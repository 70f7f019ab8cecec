import { type PointerEvent, useEffect, useRef } from 'react'
import styles from './DataGrid.module.css'

const minWidth = 40
/** In pixels. A finger that moves less is only tapping. */
const slack = 4
/** How long a finger has to rest on the edge before it can drag the edge. A finger that moves earlier scrolls the table. */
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
  const dragStart = useRef<{ x: number; width: number; draggableFrom: number; isDragged: boolean } | null>(null)
  useEffect(() => {
    const preventScroll = (event: TouchEvent) => {
      if (dragStart.current && event.timeStamp >= dragStart.current.draggableFrom) event.preventDefault()
    }
    const element = handle.current!
    element.addEventListener('touchmove', preventScroll, { passive: false })
    return () => element.removeEventListener('touchmove', preventScroll)
  }, [])

  const beginDrag = ({ currentTarget, pointerId, pointerType, clientX, timeStamp }: PointerEvent) => {
    currentTarget.setPointerCapture(pointerId)
    dragStart.current = { x: clientX, width, draggableFrom: timeStamp + (pointerType === 'touch' ? holdMs : 0), isDragged: false }
  }
  const drag = ({ clientX, timeStamp }: PointerEvent) => {
    if (!dragStart.current) return
    const distance = clientX - dragStart.current.x
    if (!dragStart.current.isDragged && Math.abs(distance) <= slack) return
    if (!dragStart.current.isDragged && timeStamp < dragStart.current.draggableFrom) return cancelDrag()
    dragStart.current.isDragged = true
    onResize(Math.max(dragStart.current.width + distance / scale, minWidth))
  }
  const cancelDrag = () => {
    dragStart.current = null
  }
  const finishDrag = () => {
    if (dragStart.current?.isDragged === false) onTap?.()
    cancelDrag()
  }
  return (
    <span
      ref={handle}
      className={styles.handle}
      aria-hidden
      onPointerDown={beginDrag}
      onPointerMove={drag}
      onPointerUp={finishDrag}
      onPointerCancel={cancelDrag}
      onClick={(event) => event.stopPropagation()}
    />
  )
}
