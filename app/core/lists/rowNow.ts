import { refuse } from '../pages/toast'
import type { PagedList } from './PagedList'

/** A row as the back end has it now, for who goes on writing in it. Where it is gone or can't be read, the user is told. */
export async function rowNow<T extends { id: unknown }>(list: PagedList<T, any> | undefined, id: T['id']): Promise<T | false> {
  const shown = list?.rows.find((row) => row.id === id)
  const now = await list?.refreshRow(id)
  if (!now) return refuse('该内容已被删除')
  return now === shown ? refuse('内容读取失败，请稍后重试') : now // what has been read is a new row
}
