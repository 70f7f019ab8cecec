import type { VirtualizerHandle } from 'virtua'
import type { PagedList } from '../../core/lists/PagedList'
import { type RowKey, removeDuplicates } from './removeDuplicates'

export type DrawnRows = Pick<VirtualizerHandle, 'findItemIndex' | 'getItemOffset'>

/** Keeps the visible rows in place when rows above them are added or removed. After a reload, the list starts at the top. */
export class ScrollAnchor<T> {
  private read: T[] = []
  private rows: T[] = []
  private wasReloading = false
  /** Returns the new scroll position, once the changed rows are drawn. Null if nothing has moved. */
  private newTop: (() => number) | null = null

  /** Returns the rows to draw for the current state of the list. */
  update({ rows: read, status }: PagedList<T, any>, rowKey?: RowKey<T>, top = 0, drawn?: DrawnRows | null): T[] {
    if (read !== this.read) {
      const rows = rowKey ? removeDuplicates(read, rowKey) : read
      if (this.wasReloading) this.newTop = () => 0
      else if (rowKey && drawn) this.newTop = this.follow(rows, rowKey, top, drawn)
      this.read = read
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
  private follow(rows: T[], rowKey: RowKey<T>, top: number, drawn: DrawnRows) {
    const first = drawn.findItemIndex(top)
    if (first === 0 || (rows[first] && rowKey(rows[first]) === rowKey(this.rows[first]!))) return null
    const indexes = new Map(rows.map((row, index) => [rowKey(row), index]))
    const anchor = this.rows.findIndex((row, index) => index >= first && indexes.has(rowKey(row)))
    if (anchor < 0) return null
    const distance = top - drawn.getItemOffset(anchor)
    const newIndex = indexes.get(rowKey(this.rows[anchor]!))!
    return () => drawn.getItemOffset(newIndex) + distance
  }
}
