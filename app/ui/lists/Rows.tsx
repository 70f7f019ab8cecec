import { observer } from 'mobx-react-lite'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { Virtuoso } from 'react-virtuoso'
import type { PagedList } from '../../core/PagedList'
import { Place } from './Place'
import { useScroller } from './PullRefreshWidget'
import styles from './RefreshableList.module.css'

export interface RowsProps<T> {
  list: PagedList<T, any>
  row: (item: T, index: number) => ReactNode
  /** What tells one row from another, so that the user's place stays when the list changes above it. */
  rowKey?: (item: T) => string | number | bigint
  /** A thin line between the rows. */
  divided?: boolean
}

/** About a screen of them is there at once, before the list has measured anything. */
const firstRows = 10

/** Only the rows near the screen exist. */
export const Rows = observer(function Rows<T>({ list, row, rowKey, divided }: RowsProps<T>) {
  const scroller = useScroller()
  const [place] = useState(() => new Place<T>())
  const { rows, firstIndex, reloads } = place.update(list, rowKey)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each reload begins at the top
  useLayoutEffect(() => void scroller?.scrollTo({ top: 0 }), [reloads, scroller])
  return (
    scroller && (
      <Virtuoso
        customScrollParent={scroller}
        data={rows}
        firstItemIndex={firstIndex}
        computeItemKey={(index, item) => rowKey?.(item) || index}
        itemContent={(index, item) => <div className={divided ? styles.divided : undefined}>{row(item, index - firstIndex)}</div>}
        initialItemCount={Math.min(rows.length, firstRows)}
        rangeChanged={({ startIndex }) => place.scrolledTo(startIndex)}
        increaseViewportBy={600}
      />
    )
  )
})
