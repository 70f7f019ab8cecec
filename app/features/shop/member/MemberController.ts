import { reaction } from 'mobx'
import { BaseController, quietly, withoutIndicator } from '../../../core/BaseController'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { UserInfoModel } from '../../../records/shop'
import { CustomerService } from '../shared/CustomerService'
import { MallRoutes, shopTabs } from '../shared/MallRoutes'
import { ShopTabShown } from '../shared/shopEvents'

export class MemberController extends BaseController {
  readonly user = this.remoteValue(UserInfoModel, '/appapi/mallUser/getInfo', { method: 'get', followsChanges: true, ...withoutIndicator })
  readonly service = new CustomerService(this)

  override onInit() {
    void this.service.preload()
    this.addCleanup(ShopTabShown.on((tab) => tab === shopTabs.member && void this.user.load(quietly)))
    // Reloads the numbers of orders when the user returns, because other pages of the shop may have changed them.
    const isSeen = () => navigator.topPage === this.route
    this.addCleanup(reaction(isSeen, (isBack) => isBack && void this.user.load(quietly)))
  }

  openOrders = (tab: number) => void MallRoutes.pushTo('/orderList', { tab })

  /** Opens a chat with the customer service. Employees of the customer service get the list of their chats instead. */
  openService = () => (this.user.value?.isCustomer ? void pushNamed('/shopChatList') : this.service.chat())
}
