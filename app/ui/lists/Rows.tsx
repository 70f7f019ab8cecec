import { observer } from 'mobx-react-lite'
import { Fragment, type ReactNode, type Ref, useLayoutEffect, useRef, useState } from 'react'
import { type CustomItemComponentProps, Virtualizer, type VirtualizerHandle } from 'virtua'
import type { PagedList } from '../../core/lists/PagedList'
import { useScroller } from './PullRefreshWidget'
import styles from './RefreshableList.module.css'
import type { RowKey } from './removeDuplicates'
import { type RowPositions, ScrollAnchor } from './ScrollAnchor'

export interface RowsProps<T> {
  list: PagedList<T, any>
  row: (item: T, index: number) => ReactNode
  /** Identifies a row, so that the scroll position is kept when the list changes above it. */
  rowKey?: RowKey<T>
  /** A thin line between the rows. */
  divided?: boolean
  /** Draws the rows as tiles, two side by side. */
  inPairs?: boolean
}

/** Pixels of rows that are drawn beyond the screen, so that fast scrolling shows no gaps. */
const aheadOfScreen = 600

const maxRows = 1_000_000

/** Rows may begin at half a pixel. Each row is drawn above the next one, which would otherwise cover the line between them. */
const Row = ({ ref, style, index, children }: CustomItemComponentProps) => (
  <div ref={ref as Ref<HTMLDivElement>} style={{ ...style, zIndex: maxRows - index }}>
    {children}
  </div>
)

/** Translates between rows and the virtualizer's items, which are lines of `columns` rows. */
const rowPositionsIn = (virtualizer: VirtualizerHandle, columns: number): RowPositions => ({
  findItemIndex: (top) => virtualizer.findItemIndex(top) * columns,
  getItemOffset: (index) => virtualizer.getItemOffset(Math.floor(index / columns)),
})

/** Renders only the rows near the screen. */
export const Rows = observer(function Rows<T>({ list, row, rowKey, divided, inPairs }: RowsProps<T>) {
  const scroller = useScroller()
  const frame = useRef<HTMLDivElement>(null)
  const virtualizer = useRef<VirtualizerHandle>(null)
  const [anchor] = useState(() => new ScrollAnchor<T>())
  const [heightAbove, setHeightAbove] = useState(0)
  const columns = inPairs ? 2 : 1
  const rows = anchor.update(list, rowKey, scroller?.scrollTop, virtualizer.current && rowPositionsIn(virtualizer.current, columns))
  const lines = Array.from({ length: Math.ceil(rows.length / columns) }, (_, lineIndex) =>
    rows.slice(lineIndex * columns, (lineIndex + 1) * columns),
  )
  const measureAbove = () => setHeightAbove(frame.current?.offsetTop ?? 0)
  useLayoutEffect(() => {
    measureAbove()
    if (scroller) anchor.restore(scroller)
  })
  return (
    scroller && (
      <div ref={frame} className={styles.rows}>
        <Virtualizer
          ref={virtualizer}
          scrollRef={{ current: scroller }}
          data={lines}
          item={Row}
          startMargin={heightAbove}
          bufferSize={aheadOfScreen}
          onScroll={measureAbove}
        >
          {(line, index) => (
            <div
              key={rowKey?.(line[0]!) || undefined}
              className={`${styles.row} ${divided ? styles.divided : ''} ${inPairs ? styles.pair : ''}`}
            >
              {line.map((item, column) => (
                <Fragment key={rowKey?.(item) || column}>{row(item, index * columns + column)}</Fragment>
              ))}
            </div>
          )}
        </Virtualizer>
      </div>
    )
  )
})
