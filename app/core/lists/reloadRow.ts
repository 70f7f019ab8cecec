import { loadRemaining } from './loadRemaining'
import type { PagedList } from './PagedList'

/** Reads a row again. Resolves to null if the row is gone, or to undefined if it can't be read. */
export async function reloadRow<T extends { id: unknown }>(list: PagedList<T, any>, id: T['id']): Promise<T | null | undefined> {
  const find = () => list.rows.find((row) => row.id === id)
  const isRead = await loadRemaining(list, () => find() !== undefined) // after a reload, only the first page may be loaded
  const shown = find()
  if (!shown) return isRead ? null : undefined
  const now = await list.refreshRow(id)
  return now === shown ? undefined : (now ?? null) // on failure, `refreshRow` returns the old row
}
