import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { CouponListEntity, type CouponListRecords } from '../../../records/shop'

export const couponTabs = [
  { text: '全部', useStatus: null },
  { text: '生效中', useStatus: 0 },
  { text: '已使用', useStatus: 1 },
  { text: '已失效', useStatus: 2 },
]

export class MyCouponController extends BaseController {
  readonly coupons = new FilteredLists<CouponListRecords, object>(this, {}, () =>
    couponTabs.map(({ useStatus }) => this.pagesOf(CouponListEntity, '/appapi/mallCoupon/mylist', { getParams: () => ({ useStatus }) })),
  )
}
