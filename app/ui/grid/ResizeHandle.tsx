import { type PointerEvent, useRef } from 'react'
import styles from './DataGrid.module.css'

const narrowest = 40
/** A finger that only taps moves less. */
const slack = 4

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
  const start = useRef<{ x: number; width: number; isDragged: boolean } | null>(null)
  const begin = ({ currentTarget, pointerId, clientX }: PointerEvent) => {
    currentTarget.setPointerCapture(pointerId)
    start.current = { x: clientX, width, isDragged: false }
  }
  const drag = ({ clientX }: PointerEvent) => {
    if (!start.current) return
    const moved = clientX - start.current.x
    start.current.isDragged ||= Math.abs(moved) > slack
    if (start.current.isDragged) onResize(Math.max(start.current.width + moved / scale, narrowest))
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
