import { BaseController } from '../../../core/BaseController'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { navigator } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { CouponListRecords } from '../../../records/shop'
import { TapButton } from '../../../ui/buttons/TapButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import type { OrderRequest } from '../shared/arguments'
import { CouponCard } from './CouponCard'
import styles from './SelectCouponPage.module.css'

class SelectCouponController extends BaseController<OrderRequest> {
  readonly coupons = this.allOf(list(CouponListRecords), '/appapi/mallCoupon/getUsableList', { getParams: () => this.args })

  choose = (coupon: CouponListRecords) => navigator.close(this.route, coupon)
}

/** The coupons that an order may use. The page closes with the one that is tapped. */
export function SelectCouponPage() {
  const { coupons, choose } = useController(SelectCouponController)
  return (
    <BasePage title="优惠券">
      <RefreshableList
        list={coupons}
        rowKey={({ id }) => id ?? ''}
        row={(coupon) => (
          <TapButton className={styles.choice} onTap={() => choose(coupon)}>
            <CouponCard {...coupon} />
          </TapButton>
        )}
      />
    </BasePage>
  )
}
