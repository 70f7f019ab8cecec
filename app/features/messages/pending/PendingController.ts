import { BaseController, withoutIndicator } from '../../../core/BaseController'
import { type PageName, pushNamed } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { PendingEntity } from '../../../records/pending'

/** The page that each entry opens, by the id of the entry. */
const targets: Record<number, { route: PageName; args?: unknown }> = {
  1: { route: '/announcement' },
  2: { route: '/externalTask' },
  3: { route: '/externalTask', args: 1 }, // opens the second tab
}

export class PendingController extends BaseController {
  readonly entries = this.remoteValue(list(PendingEntity), '/appapi/notice/noticeBacklogList', { method: 'get', followsChanges: true })

  onRefresh = () => this.entries.load(withoutIndicator)

  openEntry = async ({ id }: PendingEntity) => {
    const target = targets[Number(id)]
    if (!target) return
    await pushNamed(target.route, { args: target.args })
    await this.onRefresh()
  }
}
