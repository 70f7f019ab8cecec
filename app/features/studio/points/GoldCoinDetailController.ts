import { BaseController } from '../../../core/BaseController'
import { TabbedLists } from '../../../core/lists/TabbedLists'
import { GoldCoinDetailEntity } from '../../../records/digitalHumanAccount'

/** What of the changes is shown; the back end counts them from 1. */
export const changeFilters = ['全部', '获取', '消耗']

export class GoldCoinDetailController extends BaseController {
  readonly records = new TabbedLists(this, {}, () =>
    changeFilters.map((_, index) =>
      this.pagesOf(GoldCoinDetailEntity, '/appapi/humanUser/getPointsRecord', { size: 100, by: () => ({ searchType: index + 1 }) }),
    ),
  )

  override onInit() {
    void this.records.search()
  }
}
