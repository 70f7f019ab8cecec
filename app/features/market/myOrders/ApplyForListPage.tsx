import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { buildBillNoData } from '../../../ui/lists/buildBillNoData'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabBar } from '../../../ui/tabs/TabBar'
import { TabPages } from '../../../ui/tabs/TabPages'
import { ApplyForListController, filtersOf, roleTabs } from './ApplyForListController'
import { OwnOrderRow } from './OwnOrderRow'

export const ApplyForListPage = observer(function ApplyForListPage() {
  const controller = useController(ApplyForListController)
  const { roleTab, orders, openOrder } = controller
  return (
    <BasePage
      label="我的订单"
      title={<TabBar tabs={roleTabs} index={roleTab} onChange={controller.selectRoleTab} />}
      barBackground="#ffffff"
      barColor="var(--text)"
      onBack={controller.leave}
    >
      <TabPages
        key={roleTab}
        scrolls
        tabs={filtersOf(roleTab).map(([label]) => label)}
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
