import { observable } from 'mobx'
import { BaseController, inBackground, type Manner } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { PendingEntity } from '../../../records/pending'

/** What an entry opens, by its id. */
const targets: Record<number, { route: string; args?: unknown }> = {
  1: { route: '/announcement' },
  2: { route: '/externalTask' },
  3: { route: '/externalTask', args: 1 }, // its second tab
}

export class PendingController extends BaseController {
  @observable accessor entries: PendingEntity[] = []

  override onInit() {
    this.readPage(this.getPending)
  }

  /** Answers whether the entries could be read. */
  getPending = async (options: Manner = {}): Promise<boolean> => {
    const { succeeded, result } = await this.getRequest(list(PendingEntity), '/appapi/notice/noticeBacklogList', options)
    if (result) this.entries = result
    return succeeded
  }

  onRefresh = () => this.getPending(inBackground)

  openEntry = async ({ id }: PendingEntity) => {
    const target = targets[Number(id)]
    if (!target) return
    await pushNamed(target.route, { args: target.args })
    await this.onRefresh()
  }
}
