import { useState } from 'react'

/**
 * Rows to choose from, each where it stood first, also when it has gone since; new ones come last. Nothing moves under the
 * finger, so that nobody else is chosen than who was aimed at.
 */
export function useSteadyRows<Row>(rows: Row[], keyOf: (row: Row) => string): Row[] {
  const [shown] = useState(() => new Map<string, Row>())
  for (const row of rows) shown.set(keyOf(row), row) // what is there keeps its place
  return [...shown.values()]
}
