import { useState } from 'react'
import { PullRefreshWidget, useScroller } from '../lists/PullRefreshWidget'
import styles from './DataGrid.module.css'
import { GridTable, type GridTableProps } from './GridTable'

interface DataGridProps<Row> extends GridTableProps<Row> {
  /** Called after pulling down. Resolves to false if it failed. Without it, the grid is as high as its rows. */
  onRefresh?: () => Promise<unknown>
}

/** A table of any size, which renders only the cells near the screen. Columns can be resized at the edge of their title. */
export function DataGrid<Row>({ onRefresh, ...table }: DataGridProps<Row>) {
  const [scroller, setScroller] = useState<HTMLElement | null>(null)
  if (onRefresh) {
    return (
      <PullRefreshWidget onRefresh={onRefresh} scrollsSideways>
        <TableInScroller {...table} />
      </PullRefreshWidget>
    )
  }
  return (
    <div ref={setScroller} className={styles.scroller}>
      {scroller && <GridTable {...table} scroller={scroller} />}
    </div>
  )
}

function TableInScroller<Row>(table: GridTableProps<Row>) {
  const scroller = useScroller()
  return scroller && <GridTable {...table} scroller={scroller} />
}
