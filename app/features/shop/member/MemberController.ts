import { observableRef, reaction } from 'mobx'
import { BaseController, inBackground, type Manner, quietly } from '../../../core/BaseController'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { UserInfoModel } from '../../../records/shop'
import { CustomerService } from '../shared/CustomerService'
import { MallRoutes, shopTabs } from '../shared/MallRoutes'
import { ShopTabShown } from '../shared/shopEvents'

export class MemberController extends BaseController {
  @observableRef accessor user: UserInfoModel | null = null
  readonly service = new CustomerService(this)

  override onInit() {
    void this.service.readAhead()
    this.readPage(this.loadUserInfo, () => !this.user)
    this.untilClosed(ShopTabShown.on((tab) => tab === shopTabs.member && void this.loadUserInfo(quietly)))
    // Other pages of the shop may have changed the counts of the orders.
    const isSeen = () => navigator.topPage === this.route
    this.untilClosed(reaction(isSeen, (isBack) => isBack && void this.loadUserInfo(quietly)))
  }

  /** Answers whether it is new. What was shown before stays when it fails. */
  loadUserInfo = async (options: Manner = inBackground) => {
    const { result } = await this.getRequest(UserInfoModel, '/appapi/mallUser/getInfo', options)
    if (result) this.user = result
    return result !== null
  }

  openOrders = (tab: number) => void MallRoutes.pushTo('/orderList', { tab })

  /** Those who serve the shop's customers have chats with all of them. */
  openService = () => (this.user?.isCustomer ? void pushNamed('/shopChatList') : this.service.chat())
}
