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
  readonly customer = this.remoteValue(ImUserDetail2Entity, '/appapi/chatGroup/getUserDetails', {
    method: 'get',
    getParams: () => ({ userId: this.args?.userID, groupId: this.args?.groupID }),
  })
  /** At most one section is unfolded. */
  @observable accessor expandedSection: ItemType | null = 'customerInfo'

  toggleSection = (item: ItemType) => {
    this.expandedSection = this.expandedSection === item ? null : item
  }

  openOrders = () => void pushNamed('/orderDetail', { args: this.customer.value })
}
