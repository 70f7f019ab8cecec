import { when } from 'mobx'
import type { PagedList } from './PagedList'

/** Loads more pages until `isFound` returns true or the list ends. Resolves to true only if the list has ended. */
export async function loadRemaining(list: PagedList<any, any>, isFound: () => boolean = () => false): Promise<boolean> {
  const isLoading = () => list.status === 'reloading' || list.status === 'loadingMore'
  while (!isFound()) {
    await list.loadMore() // does nothing if the list is loading or has ended
    await when(() => isFound() || !isLoading())
    if (isLoading()) continue // ends the loop if `isFound()` is true, otherwise waits for the other caller that loads
    if (list.status !== 'idle') return false
    if (!list.hasMore) return list.isLoaded
  }
  return false
}
