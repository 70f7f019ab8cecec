import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { GoldCoinDetailEntity } from '../../../records/digitalHumanAccount'

/** The tabs, for all changes of the user's points, for gains and for expenses. The back end counts them from 1. */
export const changeFilters = ['全部', '获取', '消耗']

export class GoldCoinDetailController extends BaseController {
  readonly records = new FilteredLists(this, {}, () =>
    changeFilters.map((_, index) =>
      this.pagesOf(GoldCoinDetailEntity, '/appapi/humanUser/getPointsRecord', { size: 100, getParams: () => ({ searchType: index + 1 }) }),
    ),
  )
}
