import { type ReactNode, useEffect, useState } from 'react'
import styles from './FixedHeightRows.module.css'
import { useScroller } from './PullRefreshWidget'

interface FixedHeightRowsProps<T> {
  rows: T[]
  rowKey: (item: T) => string
  rowHeight: number
  /** Called with the index after the last drawn row, which may be higher than the number of rows. */
  onDrawn?: (count: number) => void
  children: (item: T) => ReactNode
}

/** Pixels of rows that are drawn beyond the screen, so that fast scrolling shows no gaps. */
const aheadOfScreen = 400

/** A list whose rows all have the same height, so that no row has to be measured. Only the rows near the screen are rendered. */
export function FixedHeightRows<T>({ rows, rowKey, rowHeight, onDrawn, children }: FixedHeightRowsProps<T>) {
  const scroller = useScroller()
  const [firstIndex, setFirstIndex] = useState(0)
  const endIndex = firstIndex + Math.ceil((screen.height + 2 * aheadOfScreen) / rowHeight)
  useEffect(() => {
    if (!scroller) return
    const updateFirstIndex = () => setFirstIndex(Math.max(0, Math.floor((scroller.scrollTop - aheadOfScreen) / rowHeight)))
    scroller.addEventListener('scroll', updateFirstIndex, { passive: true })
    return () => scroller.removeEventListener('scroll', updateFirstIndex)
  }, [scroller, rowHeight])
  useEffect(() => onDrawn?.(endIndex))
  return (
    <div className={styles.rows} style={{ height: rows.length * rowHeight }}>
      {rows.slice(firstIndex, endIndex).map((item, index) => (
        <div
          key={rowKey(item)}
          className={styles.row}
          style={{ contain: 'layout style', top: (firstIndex + index) * rowHeight, height: rowHeight }}
        >
          {children(item)}
        </div>
      ))}
    </div>
  )
}
