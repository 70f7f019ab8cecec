import { reaction } from 'mobx'
import { BaseController, inBackground, quietly } from '../../../core/BaseController'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { UserInfoModel } from '../../../records/shop'
import { CustomerService } from '../shared/CustomerService'
import { MallRoutes, shopTabs } from '../shared/MallRoutes'
import { ShopTabShown } from '../shared/shopEvents'

export class MemberController extends BaseController {
  readonly user = this.answerOf(UserInfoModel, '/appapi/mallUser/getInfo', { method: 'get', followsChanges: true, ...inBackground })
  readonly service = new CustomerService(this)

  override onInit() {
    void this.service.readAhead()
    this.untilClosed(ShopTabShown.on((tab) => tab === shopTabs.member && void this.user.read(quietly)))
    // Other pages of the shop may have changed the counts of the orders.
    const isSeen = () => navigator.topPage === this.route
    this.untilClosed(reaction(isSeen, (isBack) => isBack && void this.user.read(quietly)))
  }

  openOrders = (tab: number) => void MallRoutes.pushTo('/orderList', { tab })

  /** Employees of the customer service get the list of their chats instead. */
  openService = () => (this.user.value?.isCustomer ? void pushNamed('/shopChatList') : this.service.chat())
}
