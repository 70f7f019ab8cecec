import type { GridColumn } from '../../../../ui/grid/GridColumn'

/** A record for a table. Some fields may already be formatted as text. */
export type Cells<Row> = { [Key in keyof Row]?: unknown }

interface ColumnOptions {
  /** Whether a tap on the title sorts by this column. */
  sort?: boolean
  /** The text of empty fields. */
  missing?: string
}

/** A column for the field `name`: `buildGridColumnItem('VIP户数', 'userCount', 80, { sort: true })`. */
export function buildGridColumnItem<Row extends object>(
  title: string,
  name: keyof Row & string,
  width?: number,
  { sort, missing = '' }: ColumnOptions = {},
): GridColumn<Row> {
  return { title, name, width, sorts: sort, text: (row) => String(row[name] ?? missing) }
}
