import { type PointerEvent, useEffect, useRef } from 'react'
import styles from './DataGrid.module.css'

const narrowest = 40
/** A finger that only taps moves less. */
const slack = 4
/** A finger that rests for so long means the edge; one that moves on at once scrolls the table. */
const holdMs = 300

interface ResizeHandleProps {
  /** Of the column now. */
  width: number
  scale: number
  onResize: (width: number) => void
  /** It lies where a finger may mean the title. */
  onTap?: () => void
}

/** The edge of a column's title. Dragged, it takes the column's edge with it. */
export function ResizeHandle({ width, scale, onResize, onTap }: ResizeHandleProps) {
  const handle = useRef<HTMLSpanElement>(null)
  const start = useRef<{ x: number; width: number; holdsFrom: number; isDragged: boolean } | null>(null)
  useEffect(() => {
    const keepStill = (event: TouchEvent) => {
      if (start.current && event.timeStamp >= start.current.holdsFrom) event.preventDefault()
    }
    const element = handle.current!
    element.addEventListener('touchmove', keepStill, { passive: false })
    return () => element.removeEventListener('touchmove', keepStill)
  }, [])

  const begin = ({ currentTarget, pointerId, pointerType, clientX, timeStamp }: PointerEvent) => {
    currentTarget.setPointerCapture(pointerId)
    start.current = { x: clientX, width, holdsFrom: timeStamp + (pointerType === 'touch' ? holdMs : 0), isDragged: false }
  }
  const drag = ({ clientX, timeStamp }: PointerEvent) => {
    if (!start.current) return
    const moved = clientX - start.current.x
    if (!start.current.isDragged && Math.abs(moved) <= slack) return
    if (!start.current.isDragged && timeStamp < start.current.holdsFrom) return drop()
    start.current.isDragged = true
    onResize(Math.max(start.current.width + moved / scale, narrowest))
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
