import { observer } from 'mobx-react-lite'
import { type ReactNode, type Ref, useLayoutEffect, useRef, useState } from 'react'
import { type CustomItemComponentProps, Virtualizer, type VirtualizerHandle } from 'virtua'
import type { PagedList } from '../../core/lists/PagedList'
import { Place } from './Place'
import { useScroller } from './PullRefreshWidget'
import styles from './RefreshableList.module.css'
import type { RowKey } from './withoutRepeats'

export interface RowsProps<T> {
  list: PagedList<T, any>
  row: (item: T, index: number) => ReactNode
  /** What tells one row from another, so that the user's place stays when the list changes above it. */
  rowKey?: RowKey<T>
  /** A thin line between the rows. */
  divided?: boolean
}

/** So many pixels of rows are drawn ahead, that quick scrolling shows no gap. */
const aheadOfScreen = 600

const mostRows = 1_000_000

/** A row may begin at half a pixel: it lies over the next one, which would else cover the line between them. */
const Row = ({ ref, style, index, children }: CustomItemComponentProps) => (
  <div ref={ref as Ref<HTMLDivElement>} style={{ ...style, zIndex: mostRows - index }}>
    {children}
  </div>
)

/** Only the rows near the screen exist. */
export const Rows = observer(function Rows<T>({ list, row, rowKey, divided }: RowsProps<T>) {
  const scroller = useScroller()
  const frame = useRef<HTMLDivElement>(null)
  const drawn = useRef<VirtualizerHandle>(null)
  const [place] = useState(() => new Place<T>())
  const [heightAbove, setHeightAbove] = useState(0)
  const rows = place.update(list, rowKey, scroller?.scrollTop, drawn.current)
  const measureAbove = () => setHeightAbove(frame.current?.offsetTop ?? 0)
  useLayoutEffect(() => {
    measureAbove()
    if (scroller) place.restore(scroller)
  })
  return (
    scroller && (
      <div ref={frame} className={styles.rows}>
        <Virtualizer
          ref={drawn}
          scrollRef={{ current: scroller }}
          data={rows}
          item={Row}
          startMargin={heightAbove}
          bufferSize={aheadOfScreen}
          onScroll={measureAbove}
        >
          {(item, index) => (
            <div key={rowKey?.(item) || undefined} className={`${styles.row} ${divided ? styles.divided : ''}`}>
              {row(item, index)}
            </div>
          )}
        </Virtualizer>
      </div>
    )
  )
})
