import type { PagedList } from '../../core/PagedList'

type RowKey<T> = (item: T) => string | number | bigint

/** High enough that rows can come in above the first one for ever. */
const start = 1_000_000

/** What has come in above while the user scrolls moves rows on to the next page, so that they come twice. */
const withoutRepeats = <T>(rows: T[], rowKey: RowKey<T>) => [...new Map(rows.map((row) => [rowKey(row) || row, row])).values()]

/**
 * Keeps the rows that the user looks at where they are while others come and go above them: a virtual list moves with
 * the number of its first row. A list that was read anew begins at its top.
 */
export class Place<T> {
  private read: T[] = []
  private rows: T[] = []
  private firstIndex = start
  private firstShown = 0
  private wasReloading = false
  private reloads = 0

  scrolledTo(index: number) {
    this.firstShown = index - this.firstIndex
  }

  /** What to show now that the list stands as it does. `reloads` counts how often it was read anew. */
  update({ rows: read, status }: PagedList<T, any>, rowKey?: RowKey<T>) {
    if (read !== this.read) {
      const rows = rowKey ? withoutRepeats(read, rowKey) : read
      if (this.wasReloading) {
        this.firstShown = 0
        this.reloads++
      } else if (rowKey) {
        this.follow(rows, rowKey)
      }
      this.read = read
      this.rows = rows
    }
    this.wasReloading = status === 'reloading'
    return { rows: this.rows, firstIndex: this.firstIndex, reloads: this.reloads }
  }

  /** The first row in view that is still there tells how far the others have moved. */
  private follow(rows: T[], rowKey: RowKey<T>) {
    if (this.firstShown === 0) return
    const places = new Map(rows.map((row, index) => [rowKey(row), index]))
    const anchor = this.rows.findIndex((row, index) => index >= this.firstShown && places.has(rowKey(row)))
    if (anchor < 0) return
    const shift = places.get(rowKey(this.rows[anchor]!))! - anchor
    this.firstIndex -= shift
    this.firstShown += shift
  }
}
