import type { GridHeading } from '../../../../ui/grid/GridColumn'

export interface ReportTable<Row> {
  columns: GridHeading<Row>[]
  rows: Row[]
  /** Height of one row of titles, if not the default. */
  headerRowHeight?: number
  /** The number of pages. Without it, there is no pager. */
  pages?: number
}

/** Returns 1 if the back end does not say how many rows there are. */
export const countPages = (total: number | null, pageSize: number) => (total === null ? 1 : Math.ceil(total / pageSize))
