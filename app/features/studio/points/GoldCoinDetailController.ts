import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { GoldCoinDetailEntity } from '../../../records/digitalHumanAccount'

/** What of the changes is shown; the back end counts them from 1. */
export const changeFilters = ['全部', '获取', '消耗']

export class GoldCoinDetailController extends BaseController {
  @observable accessor tabIndex = 0
  readonly records = this.pagesOf(GoldCoinDetailEntity, '/appapi/humanUser/getPointsRecord', {
    size: 100,
    by: () => ({ searchType: this.tabIndex + 1 }),
  })

  override onInit() {
    void this.waitFor(this.records.reload())
  }

  select = (tab: number) => {
    if (tab === this.tabIndex) return
    this.tabIndex = tab
    void this.waitFor(this.records.reload())
  }
}
