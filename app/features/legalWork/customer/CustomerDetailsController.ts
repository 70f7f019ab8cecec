import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { ImUserDetail2Entity } from '../../../records/chatCustomers'

export type ItemType = 'customerInfo' | 'vipInfo' | 'business' | 'contract'

interface CustomerDetailsArgs {
  /** The customer's chat account. */
  userID?: string
  groupID?: string
}

export class CustomerDetailsController extends BaseController<CustomerDetailsArgs | undefined> {
  @observable accessor customer: ImUserDetail2Entity | null = null
  /** At most one section is unfolded. */
  @observable accessor openItem: ItemType | null = 'customerInfo'

  override onInit() {
    this.readPage(this.getImUserDetails)
  }

  getImUserDetails = async () => {
    const params = { userId: this.args?.userID, groupId: this.args?.groupID }
    const { result } = await this.getRequest(ImUserDetail2Entity, '/appapi/chatGroup/getUserDetails', { params })
    if (result) this.customer = result
  }

  fold = (item: ItemType) => {
    this.openItem = this.openItem === item ? null : item
  }

  openOrders = () => void pushNamed('/orderDetail', { args: this.customer })
}
