import { useEffect } from 'react'
import type { PagedList } from '../../core/lists/PagedList'
import { app } from '../../platform/app'

function readWhatFailed(list: PagedList<any, any>) {
  if (list.status === 'reloadFailed') void list.reload()
  if (list.status === 'loadMoreFailed') void list.loadMore()
}

/** Reads a list when it is first shown, and what has failed once the network is back. A `PullRefreshWidget` does so by itself. */
export const useReading = (list: PagedList<any, any> | undefined) =>
  useEffect(() => {
    if (!list) return
    list.appear()
    return app.onOnline((isOnline) => isOnline && readWhatFailed(list))
  }, [list])
