import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import { app } from '../../../platform/app'
import { DealListNewEntity } from '../../../records/deals'
import { paramsOf, startingFilter } from './DealFilter'
import { DealOptions } from './DealOptions'

export class DealListController extends BaseController {
  readonly filter = observable({ ...startingFilter })
  readonly options = new DealOptions(this)

  readonly deals = this.pagesOf(DealListNewEntity, '/appapi/userVipFollow/list', { by: () => paramsOf(this.filter) })

  override onInit() {
    void this.search()
    this.options.load()
    this.untilClosed(app.onOnline((isOnline) => isOnline && this.options.load()))
    this.untilClosed(JsBackRefreshData.on(this.deals.refreshInPlace))
  }

  search = () => this.waitFor(this.deals.reload())

  reset = () => {
    Object.assign(this.filter, startingFilter)
    return this.search()
  }

  /** Answers false when it failed. */
  refresh = async () => {
    const isRead = await this.deals.reload()
    this.options.load({ again: true })
    return isRead
  }
}
