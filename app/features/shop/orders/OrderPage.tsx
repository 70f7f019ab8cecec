import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { OrderController, orderTabs } from './OrderController'
import { ShopOrderCard } from './ShopOrderCard'

/** The user's orders in the shop. */
export const OrderPage = observer(function OrderPage() {
  const { orders, actions, openOrder } = useController(OrderController)
  return (
    <BasePage title="订单">
      <TabPages
        tabs={orderTabs}
        index={orders.tab}
        onChange={orders.selectTab}
        page={(tab) => (
          <RefreshableList
            list={orders.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(order) => <ShopOrderCard order={order} actions={actions} onOpen={openOrder} />}
          />
        )}
      />
    </BasePage>
  )
})
