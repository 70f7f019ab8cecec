import { useEffect } from 'react'
import type { PagedList } from '../../core/lists/PagedList'
import { app } from '../../platform/app'

function retryFailed(list: PagedList<any, any>) {
  if (list.status === 'reloadFailed') void list.reload()
  if (list.status === 'loadMoreFailed') void list.loadMore()
}

/** Loads a list when it first appears, and retries failures when back online. `PullRefreshWidget` includes this. */
export const useAutoLoad = (list: PagedList<any, any> | undefined) =>
  useEffect(() => {
    if (!list) return
    list.autoLoad()
    return app.onOnline((isOnline) => isOnline && retryFailed(list))
  }, [list])
