import type { GridColumn } from '../../../../ui/grid/GridColumn'

/** A record as a report shows it: what is to read otherwise than it stands is a text already. */
export type Cells<Row> = { [Key in keyof Row]?: unknown }

interface ColumnOptions {
  /** A tap on the title sorts by the column's name. */
  sort?: boolean
  /** What stands where the record has nothing. */
  missing?: string
}

/** A column that shows the field of its name: `buildGridColumnItem('VIP户数', 'userCount', 80, { sort: true })`. */
export function buildGridColumnItem<Row extends object>(
  title: string,
  name: keyof Row & string,
  width?: number,
  { sort, missing = '' }: ColumnOptions = {},
): GridColumn<Row> {
  return { title, name, width, sorts: sort, text: (row) => String(row[name] ?? missing) }
}
