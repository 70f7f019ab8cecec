import { when } from 'mobx'
import type { PagedList } from './PagedList'

/** Loads more pages until `isFound` returns true or the list ends. Resolves to false if a page fails to load. */
export async function loadRemaining(list: PagedList<any, any>, isFound: () => boolean = () => false): Promise<boolean> {
  const isLoading = () => list.status === 'reloading' || list.status === 'loadingMore'
  await when(() => isFound() || !isLoading())
  while (!isFound() && list.hasMore) {
    await list.loadMore()
    await when(() => !isLoading())
    if (list.status !== 'idle') return false
  }
  return list.status === 'idle'
}
