import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { shopTabs } from '../shared/MallRoutes'
import { ShopTabIndex, ShopTabShown } from '../shared/shopEvents'

export class ShopIndexController extends BaseController<{ tab?: number } | undefined> {
  @observable accessor tab = this.args?.tab ?? shopTabs.home

  override onInit() {
    this.addCleanup(ShopTabIndex.on(this.select))
  }

  select = (tab: number) => {
    this.tab = tab
    ShopTabShown.fire(tab)
  }
}
