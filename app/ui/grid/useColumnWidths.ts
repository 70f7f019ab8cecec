import { useMemo, useState } from 'react'
import { fittedWidth } from './fittedWidth'
import type { GridColumn } from './GridColumn'

export const sum = (widths: number[]) => widths.reduce((total, width) => total + width, 0)

/** The widths that suit what the columns hold, and those that the user has dragged them to. Few columns share the room there is. */
export function useColumnWidths<Row>(columns: GridColumn<Row>[], rows: Row[], room: number) {
  const [ownWidths, setOwnWidths] = useState<Record<string, number>>({})
  const fitted = useMemo(() => columns.map((column) => fittedWidth(column, rows)), [columns, rows])
  const stretched = Math.max(room / sum(fitted), 1)
  return {
    widths: columns.map(({ name }, index) => ownWidths[name] ?? fitted[index]! * stretched),
    resize: (name: string, width: number) => setOwnWidths((before) => ({ ...before, [name]: width })),
  }
}
