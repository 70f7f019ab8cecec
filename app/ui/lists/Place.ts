import type { VirtualizerHandle } from 'virtua'
import type { PagedList } from '../../core/lists/PagedList'
import { type RowKey, withoutRepeats } from './withoutRepeats'

export type DrawnRows = Pick<VirtualizerHandle, 'findItemIndex' | 'getItemOffset'>

/**
 * Keeps the rows that the user looks at where they are while others come and go above them. A list that was read anew
 * begins at its top.
 */
export class Place<T> {
  private read: T[] = []
  private rows: T[] = []
  private wasReloading = false
  /** How far to scroll once the changed rows are drawn; null where nothing has moved. */
  private newTop: (() => number) | null = null

  /** What to show now that the list stands as it does. */
  update({ rows: read, status }: PagedList<T, any>, rowKey?: RowKey<T>, top = 0, drawn?: DrawnRows | null): T[] {
    if (read !== this.read) {
      const rows = rowKey ? withoutRepeats(read, rowKey) : read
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

  /** The first row in view that is still there tells how far the others have moved. */
  private follow(rows: T[], rowKey: RowKey<T>, top: number, drawn: DrawnRows) {
    const first = drawn.findItemIndex(top)
    if (first === 0 || (rows[first] && rowKey(rows[first]) === rowKey(this.rows[first]!))) return null
    const places = new Map(rows.map((row, index) => [rowKey(row), index]))
    const anchor = this.rows.findIndex((row, index) => index >= first && places.has(rowKey(row)))
    if (anchor < 0) return null
    const distance = top - drawn.getItemOffset(anchor)
    const newPlace = places.get(rowKey(this.rows[anchor]!))!
    return () => drawn.getItemOffset(newPlace) + distance
  }
}
