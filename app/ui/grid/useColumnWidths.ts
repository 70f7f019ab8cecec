import { useMemo, useState } from 'react'
import type { GridColumn } from './GridColumn'
import { initialColumnWidth } from './initialColumnWidth'

export const sum = (widths: number[]) => widths.reduce((total, width) => total + width, 0)

/** Returns the column widths. They are fitted to the content until the user changes them, and share any free space. */
export function useColumnWidths<Row>(columns: GridColumn<Row>[], rows: Row[], availableWidth: number) {
  const [chosenWidths, setChosenWidths] = useState<Record<string, number>>({})
  const initialWidths = useMemo(() => columns.map((column) => initialColumnWidth(column, rows)), [columns, rows])
  const stretchFactor = Math.max(availableWidth / sum(initialWidths), 1)
  return {
    widths: columns.map(({ name }, index) => chosenWidths[name] ?? initialWidths[index]! * stretchFactor),
    resize: (name: string, width: number) => setChosenWidths((previousWidths) => ({ ...previousWidths, [name]: width })),
  }
}
