import { useMemo, useState } from 'react'
import { fittedWidth } from './fittedWidth'
import type { GridColumn } from './GridColumn'

export const sum = (widths: number[]) => widths.reduce((total, width) => total + width, 0)

/** Returns the column widths. They are fitted to the content until the user changes them, and share any free space. */
export function useColumnWidths<Row>(columns: GridColumn<Row>[], rows: Row[], room: number) {
  const [ownWidths, setOwnWidths] = useState<Record<string, number>>({})
  const fitted = useMemo(() => columns.map((column) => fittedWidth(column, rows)), [columns, rows])
  const stretched = Math.max(room / sum(fitted), 1)
  return {
    widths: columns.map(({ name }, index) => ownWidths[name] ?? fitted[index]! * stretched),
    resize: (name: string, width: number) => setOwnWidths((before) => ({ ...before, [name]: width })),
  }
}
