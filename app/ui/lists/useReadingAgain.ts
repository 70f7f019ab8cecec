import { useEffect } from 'react'
import type { PagedList } from '../../core/lists/PagedList'
import { app } from '../../platform/app'

function readWhatFailed(list: PagedList<any, any>) {
  if (list.status === 'reloadFailed') void list.reload()
  if (list.status === 'loadMoreFailed') void list.loadMore()
}

/** What failed in a shown list is read again when the network is back. A `PullRefreshWidget` does so by itself. */
export const useReadingAgain = (list: PagedList<any, any> | undefined) =>
  useEffect(() => app.onOnline((isOnline) => isOnline && list && readWhatFailed(list)), [list])
