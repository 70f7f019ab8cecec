import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { OrderCard } from './OrderCard'
import { OrderDetailController } from './OrderDetailController'

/** The memberships that a customer has bought. */
export function OrderDetailPage() {
  const { accountNo, orders } = useController(OrderDetailController)
  return (
    <BasePage title="会员明细">
      {accountNo === null ? <NoDataWidget /> : <RefreshableList list={orders} row={(order) => <OrderCard order={order} />} />}
    </BasePage>
  )
}
