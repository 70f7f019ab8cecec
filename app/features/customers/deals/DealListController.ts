import { BaseController } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { app } from '../../../platform/app'
import { DealListNewEntity } from '../../../records/deals'
import { emptyValues, FieldSet } from '../../../ui/forms/FieldSet'
import { createDealFilter, dealParams } from './DealFilter'
import { DealOptions } from './DealOptions'

export class DealListController extends BaseController {
  readonly options = new DealOptions(this)
  private readonly fields = createDealFilter(this.options)
  readonly deals = new FilteredLists(this, emptyValues(this.fields), (filter) => [
    this.pagesOf(DealListNewEntity, '/appapi/userVipFollow/list', { getParams: () => dealParams(filter()) }),
  ])
  readonly filter = new FieldSet(this.fields, this.deals.filter)

  override onInit() {
    this.options.load()
    this.addCleanup(app.onOnline((isOnline) => isOnline && this.options.load()))
    this.addCleanup(JsBackRefreshData.on(this.deals.refreshInPlace))
  }

  /** Resolves to false if loading fails. */
  refresh = async () => {
    const isLoaded = await this.deals.shownList.reload()
    this.options.load({ again: true })
    return isLoaded
  }
}
