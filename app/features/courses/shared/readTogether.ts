import { reaction } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import type { PagedList } from '../../../core/lists/PagedList'

/** What stands beside a list and has failed to come is asked for again as soon as the list has come. */
export function readTogether(controller: BaseController<any>, list: PagedList<any, any>, ...others: PagedList<any, any>[]) {
  const readOthers = () => {
    for (const other of others) if (other.status === 'reloadFailed') void other.reload()
  }
  controller.untilClosed(
    reaction(
      () => list.status === 'idle',
      (hasCome) => hasCome && readOthers(),
    ),
  )
}
