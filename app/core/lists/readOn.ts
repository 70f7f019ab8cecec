import { when } from 'mobx'
import type { PagedList } from './PagedList'

/** Reads further pages until this is found, or there are no more. Answers false where one can't be read. */
export async function readOn(list: PagedList<any, any>, isFound: () => boolean = () => false): Promise<boolean> {
  const rests = () => when(() => list.status !== 'reloading' && list.status !== 'loadingMore')
  await rests()
  while (!isFound() && list.hasMore) {
    await list.loadMore()
    await rests()
    if (list.status !== 'idle') return false
  }
  return list.status === 'idle'
}
