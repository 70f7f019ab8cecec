import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { buildBillNoData } from '../../../ui/lists/buildBillNoData'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabBar } from '../../../ui/tabs/TabBar'
import { TabPages } from '../../../ui/tabs/TabPages'
import { ApplyForListController, filtersOf, halves } from './ApplyForListController'
import { OwnOrderRow } from './OwnOrderRow'

export const ApplyForListPage = observer(function ApplyForListPage() {
  const controller = useController(ApplyForListController)
  const { half, orders, openOrder } = controller
  return (
    <BasePage
      label="我的订单"
      title={<TabBar tabs={halves} index={half} onChange={controller.selectHalf} />}
      barBackground="#ffffff"
      barColor="var(--text)"
      onBack={controller.leave}
    >
      <TabPages
        key={half}
        scrolls
        tabs={filtersOf(half).map(([label]) => label)}
        index={orders.tab}
        onChange={orders.selectTab}
        page={(tab) => (
          <RefreshableList
            list={orders.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(order) => <OwnOrderRow order={order} onOpen={openOrder} />}
            divided
            empty={buildBillNoData()}
          />
        )}
      />
    </BasePage>
  )
})
