import { reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import type { PagedList } from '../../../core/lists/PagedList'

/** Once `list` has loaded, retries the other lists of the page that failed to load. */
export function retryFailedLists(controller: BaseController<any>, list: PagedList<any, any>, ...otherLists: PagedList<any, any>[]) {
  const retryOtherLists = () => {
    for (const otherList of otherLists) if (otherList.status === 'reloadFailed') void otherList.reload()
  }
  controller.addCleanup(
    reaction(
      () => list.status === 'idle',
      (isLoaded) => isLoaded && retryOtherLists(),
    ),
  )
}
