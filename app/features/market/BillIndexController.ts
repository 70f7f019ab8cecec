import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'

/** Where the user's own orders stand among the tabs. */
export const ownOrders = 1

export class BillIndexController extends BaseController {
  @observable accessor currentIndex = 0

  /** What the shown page has laid over itself closes with it. */
  select = (index: number) => {
    this.route.onBack?.()
    this.currentIndex = index
  }
}
