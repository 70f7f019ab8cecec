import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { CouponCard } from './CouponCard'
import { couponTabs, MyCouponController } from './MyCouponController'

/** The user's coupons, with a tab for each status. */
export const MyCouponPage = observer(function MyCouponPage() {
  const { coupons } = useController(MyCouponController)
  return (
    <BasePage title="优惠券">
      <TabPages
        tabs={couponTabs.map(({ text }) => text)}
        index={coupons.tab}
        onChange={coupons.selectTab}
        page={(tab) => (
          <RefreshableList list={coupons.lists[tab]!} rowKey={({ id }) => id ?? ''} row={(coupon) => <CouponCard {...coupon} />} />
        )}
      />
    </BasePage>
  )
})
