import { useState } from 'react'

/**
 * Keeps rows in the place where they first appeared, even after they are removed. New rows are added at the end. So no row moves
 * under the finger, and the user does not choose the wrong one.
 */
export function useStableRowOrder<Row>(rows: Row[], keyOf: (row: Row) => string): Row[] {
  const [shownRows] = useState(() => new Map<string, Row>())
  for (const row of rows) shownRows.set(keyOf(row), row) // an existing key keeps its position in a `Map`
  return [...shownRows.values()]
}
