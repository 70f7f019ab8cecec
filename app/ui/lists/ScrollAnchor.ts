import type { VirtualizerHandle } from 'virtua'
import type { PagedList } from '../../core/lists/PagedList'
import { type RowKey, removeDuplicates } from './removeDuplicates'

export type RowPositions = Pick<VirtualizerHandle, 'findItemIndex' | 'getItemOffset'>

/** Keeps the visible rows in place when rows above them are added or removed. After a reload, the list starts at the top. */
export class ScrollAnchor<T> {
  private listRows: T[] = []
  private rows: T[] = []
  private wasReloading = false
  /** Returns the new scroll position, once the changed rows are drawn. Null if nothing has moved. */
  private newTop: (() => number) | null = null

  /** Returns the rows to draw for the current state of the list. */
  update({ rows: listRows, status }: PagedList<T, any>, rowKey?: RowKey<T>, scrollTop = 0, rowPositions?: RowPositions | null): T[] {
    if (listRows !== this.listRows) {
      const rows = rowKey ? removeDuplicates(listRows, rowKey) : listRows
      if (this.wasReloading) this.newTop = () => 0
      else if (rowKey && rowPositions) this.newTop = this.keepVisibleRow(rows, rowKey, scrollTop, rowPositions)
      this.listRows = listRows
      this.rows = rows
    }
    this.wasReloading = status === 'reloading'
    return this.rows
  }

  restore(scroller: HTMLElement) {
    if (this.newTop) scroller.scrollTop = this.newTop()
    this.newTop = null
  }

  /** Returns a `newTop` that keeps a row in place: the first visible row that still exists. */
  private keepVisibleRow(rows: T[], rowKey: RowKey<T>, scrollTop: number, rowPositions: RowPositions) {
    const firstVisibleIndex = rowPositions.findItemIndex(scrollTop)
    if (firstVisibleIndex === 0 || (rows[firstVisibleIndex] && rowKey(rows[firstVisibleIndex]) === rowKey(this.rows[firstVisibleIndex]!)))
      return null
    const newIndexes = new Map(rows.map((row, index) => [rowKey(row), index]))
    const anchorIndex = this.rows.findIndex((row, index) => index >= firstVisibleIndex && newIndexes.has(rowKey(row)))
    if (anchorIndex < 0) return null
    const distance = scrollTop - rowPositions.getItemOffset(anchorIndex)
    const newIndex = newIndexes.get(rowKey(this.rows[anchorIndex]!))!
    return () => rowPositions.getItemOffset(newIndex) + distance
  }
}
