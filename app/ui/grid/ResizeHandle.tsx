import { type PointerEvent, useRef } from 'react'
import styles from './DataGrid.module.css'

const narrowest = 40

interface ResizeHandleProps {
  /** Of the column now. */
  width: number
  scale: number
  onResize: (width: number) => void
}

/** The edge of a column's title. Dragged, it takes the column's edge with it. */
export function ResizeHandle({ width, scale, onResize }: ResizeHandleProps) {
  const start = useRef<{ x: number; width: number } | null>(null)
  const begin = ({ currentTarget, pointerId, clientX }: PointerEvent) => {
    currentTarget.setPointerCapture(pointerId)
    start.current = { x: clientX, width }
  }
  const drag = ({ clientX }: PointerEvent) => {
    if (start.current) onResize(Math.max(start.current.width + (clientX - start.current.x) / scale, narrowest))
  }
  const end = () => {
    start.current = null
  }
  return <span className={styles.handle} aria-hidden onPointerDown={begin} onPointerMove={drag} onPointerUp={end} onPointerCancel={end} />
}
