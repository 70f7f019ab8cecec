import { BaseController, quietly } from '../../../core/BaseController'
import { PagedList } from '../../../core/lists/PagedList'
import { type ImUserDetail2Entity, VipOrderDetailEntity } from '../../../records/chatCustomers'
import { list } from '../../../records/mapping'

/** Is opened with the customer whose memberships are shown. */
export class OrderDetailController extends BaseController<ImUserDetail2Entity | null | undefined> {
  readonly accountNo = this.args?.accountNo ?? null

  /** They come all at once. */
  readonly orders = new PagedList<VipOrderDetailEntity>(
    Number.POSITIVE_INFINITY,
    () => this.postRequest(list(VipOrderDetailEntity), `/appapi/appUser/getVipList?accountNo=${this.accountNo}`, quietly),
    { hasMore: () => false },
  )

  override onInit() {
    if (this.accountNo !== null) void this.waitFor(this.orders.reload())
  }
}
