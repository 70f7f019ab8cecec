import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'

/** Index of the tab with the user's own orders. */
export const ownOrdersTab = 1

export class BillIndexController extends BaseController {
  @observable accessor currentIndex = 0

  /** Switches the tab, after closing an open filter panel. */
  select = (index: number) => {
    this.route.onBack?.()
    this.currentIndex = index
  }
}
