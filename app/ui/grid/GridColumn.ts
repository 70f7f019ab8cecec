import type { ReactNode } from 'react'

export interface GridColumn<Row> {
  /** Unique name of the column. */
  name: string
  title: string
  /** In pixels. Numbers that need more space widen the column. Default: the width of the title and the texts. */
  width?: number
  /** A tap on the title sorts by this column. */
  sorts?: boolean
  text: (row: Row) => string
  /** Rendered instead of `text`. A button in it looks like a link. */
  cell?: (row: Row, index: number) => ReactNode
  /** Joins the cells of all rows into one, with the content of the middle row. */
  isMerged?: boolean
}

/** Columns below a common title. */
export interface GridGroup<Row> {
  title: string
  columns: GridHeading<Row>[]
}

export type GridHeading<Row> = GridColumn<Row> | GridGroup<Row>

/** A title and the range of columns below it. `to` is the first column after the range. */
export interface PlacedHeading<Row> {
  heading: GridHeading<Row>
  from: number
  to: number
}

export const isGroup = <Row>(heading: GridHeading<Row>): heading is GridGroup<Row> => 'columns' in heading

export const columnsOf = <Row>(headings: GridHeading<Row>[]): GridColumn<Row>[] =>
  headings.flatMap((heading) => (isGroup(heading) ? columnsOf(heading.columns) : heading))

/** Returns the rows of titles, from top to bottom. */
export function headerRowsOf<Row>(headings: GridHeading<Row>[], from = 0): PlacedHeading<Row>[][] {
  const headerRows: PlacedHeading<Row>[][] = [[]]
  let index = from
  for (const heading of headings) {
    const to = index + columnsOf([heading]).length
    headerRows[0]!.push({ heading, from: index, to })
    const lowerRows = isGroup(heading) ? headerRowsOf(heading.columns, index) : []
    for (const [level, lowerRow] of lowerRows.entries()) {
      headerRows[level + 1] ??= []
      headerRows[level + 1]!.push(...lowerRow)
    }
    index = to
  }
  return headerRows
}
