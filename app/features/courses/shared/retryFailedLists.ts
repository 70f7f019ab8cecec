import { reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import type { PagedList } from '../../../core/lists/PagedList'

/** Once `list` has loaded, retries the other lists of the page that failed to load. */
export function retryFailedLists(controller: BaseController<any>, list: PagedList<any, any>, ...others: PagedList<any, any>[]) {
  const readOthers = () => {
    for (const other of others) if (other.status === 'reloadFailed') void other.reload()
  }
  controller.addCleanup(
    reaction(
      () => list.status === 'idle',
      (isLoaded) => isLoaded && readOthers(),
    ),
  )
}
