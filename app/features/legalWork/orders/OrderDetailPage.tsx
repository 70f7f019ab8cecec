import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { MembershipCard } from './MembershipCard'
import { OrderDetailController } from './OrderDetailController'

/** The memberships that a customer has bought. */
export function OrderDetailPage() {
  const { accountNo, orders } = useController(OrderDetailController)
  return (
    <BasePage title="会员明细">
      {accountNo === null ? <NoDataWidget /> : <RefreshableList list={orders} row={(order) => <MembershipCard order={order} />} />}
    </BasePage>
  )
}
