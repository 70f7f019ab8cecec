import type { GridHeading } from '../../../../ui/grid/GridColumn'

export interface ReportTable<Row> {
  columns: GridHeading<Row>[]
  rows: Row[]
  /** Of one row of titles, where it is not the usual. */
  storeyHeight?: number
  /** Without it there is no pager. */
  pages?: number
}

/** One, where the back end does not say how many rows there are. */
export const pagesOf = (total: number | null, pageSize: number) => (total === null ? 1 : Math.ceil(total / pageSize))
