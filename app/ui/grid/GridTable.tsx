import { type MouseEvent, useLayoutEffect, useMemo, useState } from 'react'
import styles from './DataGrid.module.css'
import { columnsOf, type GridHeading, headerRowsOf } from './GridColumn'
import { GridHead, type Sorting } from './GridHead'
import { GridRow } from './GridRow'
import { useCentredZoom } from './useCentredZoom'
import { sum, useColumnWidths } from './useColumnWidths'
import { useViewport } from './useViewport'

const usualRowHeight = 49
const usualHeaderRowHeight = 30

export interface GridTableProps<Row> {
  /** The first column stays visible if it takes less than half of the width. */
  columns: GridHeading<Row>[]
  rows: Row[]
  /** Identifies the content, such as the month and the filter. When it changes, the table scrolls back to the top. */
  contentKey?: string
  rowHeight?: number
  /** Height of one row of titles. */
  headerRowHeight?: number
  /** Zoom factor. Default: 1. */
  scale?: number
  sorting?: Sorting
  /** Called with the column's name after a tap on a title that sorts. */
  onSort?: (name: string) => void
  /** Called after a tap on a title that does not sort. */
  onTitleTap?: () => void
  /** Called after any other tap, except on buttons. */
  onTap?: () => void
}

export function GridTable<Row>({ scroller, ...props }: GridTableProps<Row> & { scroller: HTMLElement }) {
  const { columns: headings, rows, contentKey, rowHeight = usualRowHeight, headerRowHeight = usualHeaderRowHeight, scale = 1 } = props
  const { sorting, onSort, onTitleTap, onTap } = props
  const [chosenRow, setChosenRow] = useState<{ contentKey?: string; index: number } | null>(null)
  const view = useViewport(scroller)
  useCentredZoom(scroller, scale)
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls to the top when `contentKey` changes
  useLayoutEffect(() => {
    scroller.scrollTop = 0
  }, [scroller, contentKey])

  const columns = useMemo(() => columnsOf(headings), [headings])
  const headerRows = useMemo(() => headerRowsOf(headings), [headings])
  const { widths, resize } = useColumnWidths(columns, rows, scroller.clientWidth / scale)
  const headHeight = headerRows.length * headerRowHeight

  const drawnColumns = columnsBetween(widths, view.left / scale, view.right / scale)
  const rowAt = (y: number) => Math.min(Math.max((y / scale - headHeight) / rowHeight, 0), rows.length)
  const startIndex = Math.floor(rowAt(view.top))
  const endIndex = Math.ceil(rowAt(view.bottom))
  const indexes = Array.from({ length: endIndex - startIndex }, (_, index) => startIndex + index)

  const tap = ({ target }: MouseEvent) => {
    const cell = (target as Element).closest('td, th')
    const index = cell?.parentElement?.dataset.index
    if (index !== undefined) setChosenRow({ contentKey, index: Number(index) })
    if ((target as Element).closest('button')) return
    if (cell?.hasAttribute('data-column')) onTitleTap?.()
    else onTap?.()
  }
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: a tap only marks the row, which keyboard users don't need
    <table
      className={styles.table}
      data-holds-column={widths[0]! * scale < scroller.clientWidth / 2 || undefined}
      data-holds-head={headHeight * scale < scroller.clientHeight / 2 || undefined}
      style={{ width: sum(widths), zoom: scale }}
      onClick={tap}
    >
      <colgroup>
        {columns.map(({ name }, index) => (
          <col key={name} style={{ width: widths[index] }} />
        ))}
      </colgroup>
      <GridHead
        {...drawnColumns}
        headerRows={headerRows}
        headerRowHeight={headerRowHeight}
        widths={widths}
        scale={scale}
        sorting={sorting}
        onSort={onSort}
        onResize={resize}
      />
      <tbody>
        <Gap height={startIndex * rowHeight} span={columns.length} />
        {indexes.map((index) => (
          <GridRow
            key={index}
            {...drawnColumns}
            row={rows[index]!}
            index={index}
            count={rows.length}
            columns={columns}
            height={rowHeight}
            isChosen={index === chosenRow?.index && contentKey === chosenRow.contentKey}
          />
        ))}
        <Gap height={(rows.length - endIndex) * rowHeight} span={columns.length} />
      </tbody>
    </table>
  )
}

/** An empty row in place of the rows that are not visible. */
function Gap({ height, span }: { height: number; span: number }) {
  return (
    height > 0 && (
      <tr aria-hidden>
        <td colSpan={span} style={{ height }} />
      </tr>
    )
  )
}

/** Returns the range of columns between two horizontal positions. The first column is always drawn, so it is not included. */
function columnsBetween(widths: number[], start: number, end: number) {
  let from = 1
  let to = 1
  let x = 0
  for (const [index, width] of widths.entries()) {
    if (x < end) to = index + 1
    x += width
    if (x <= start) from = index + 1
  }
  return { from: Math.min(from, to), to }
}
