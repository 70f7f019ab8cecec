import { BaseController } from '../../../core/BaseController'
import { type ImUserDetail2Entity, VipOrderDetailEntity } from '../../../records/chatCustomers'
import { list } from '../../../records/mapping'

/** The page is opened with the customer whose memberships are shown. */
export class OrderDetailController extends BaseController<ImUserDetail2Entity | null | undefined> {
  readonly accountNo = this.args?.accountNo ?? null

  readonly orders = this.allOf(list(VipOrderDetailEntity), `/appapi/appUser/getVipList?accountNo=${this.accountNo}`)

  override onInit() {
    if (this.accountNo !== null) void this.showLoadingDuring(this.orders.reload())
  }
}
