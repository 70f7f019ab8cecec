import { loadRemaining } from './loadRemaining'
import type { PagedList } from './PagedList'

/** Reads a row again. Resolves to null if the row is gone, or to undefined if it can't be read or has no id. */
export async function reloadRow<T extends { id: unknown }>(list: PagedList<T, any>, id: T['id']): Promise<T | null | undefined> {
  if (id === null) return undefined
  const findRow = () => list.rows.find((row) => row.id === id)
  const hasEnded = await loadRemaining(list, () => findRow() !== undefined) // the row may be on a page that is not loaded
  const shownRow = findRow()
  if (!shownRow) return hasEnded ? null : undefined
  const newRow = await list.refreshRow(id)
  return newRow === shownRow ? undefined : (newRow ?? null) // on failure, `refreshRow` returns the old row
}
