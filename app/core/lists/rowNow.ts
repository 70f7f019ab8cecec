import type { PagedList } from './PagedList'
import { readOn } from './readOn'

/** A row that the user has seen, as the back end has it now: null where it is gone, undefined where that can't be said. */
export async function rowNow<T extends { id: unknown }>(list: PagedList<T, any>, id: T['id']): Promise<T | null | undefined> {
  const find = () => list.rows.find((row) => row.id === id)
  const isRead = await readOn(list, () => find() !== undefined) // it may have begun anew with its first page
  const shown = find()
  if (!shown) return isRead ? null : undefined
  const now = await list.refreshRow(id)
  return now === shown ? undefined : (now ?? null) // what has been read is a new row
}
