import type { ReactNode } from 'react'

export interface GridColumn<Row> {
  /** Tells it from the others. */
  name: string
  title: string
  /** Whatever it is, no figure is cut off; without it the column is as wide as its title and its texts. */
  width?: number
  /** A tap on its title sorts by it. */
  sorts?: boolean
  text: (row: Row) => string
  /** In place of the bare text. A button in it looks like a link. */
  cell?: (row: Row, index: number) => ReactNode
  /** All rows share one tall cell, which says what the middle row holds. */
  isShared?: boolean
}

/** Columns under a title of their own. */
export interface GridGroup<Row> {
  title: string
  columns: GridHeading<Row>[]
}

export type GridHeading<Row> = GridColumn<Row> | GridGroup<Row>

/** A title and the place of the columns under it, the last not included. */
export interface PlacedHeading<Row> {
  heading: GridHeading<Row>
  from: number
  to: number
}

export const isGroup = <Row>(heading: GridHeading<Row>): heading is GridGroup<Row> => 'columns' in heading

export const columnsOf = <Row>(headings: GridHeading<Row>[]): GridColumn<Row>[] =>
  headings.flatMap((heading) => (isGroup(heading) ? columnsOf(heading.columns) : heading))

/** The titles of each storey, the topmost first. */
export function storeysOf<Row>(headings: GridHeading<Row>[], from = 0): PlacedHeading<Row>[][] {
  const storeys: PlacedHeading<Row>[][] = [[]]
  let place = from
  for (const heading of headings) {
    const to = place + columnsOf([heading]).length
    storeys[0]!.push({ heading, from: place, to })
    const below = isGroup(heading) ? storeysOf(heading.columns, place) : []
    for (const [index, storey] of below.entries()) {
      storeys[index + 1] ??= []
      storeys[index + 1]!.push(...storey)
    }
    place = to
  }
  return storeys
}
