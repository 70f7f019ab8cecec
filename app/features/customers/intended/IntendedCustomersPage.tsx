import { observer } from 'mobx-react-lite'
import FilterIcon from '~icons/ph/funnel'
import SearchIcon from '~icons/ph/magnifying-glass'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { AddButton } from '../shared/AddButton'
import { CustomerRow } from '../shared/CustomerRow'
import { customerTabs, IntendedCustomersController } from './IntendedCustomersController'
import styles from './IntendedCustomersPage.module.css'
import { showFilterSheet } from './showFilterSheet'

export const IntendedCustomersPage = observer(function IntendedCustomersPage() {
  const controller = useController(IntendedCustomersController)
  const { customers, openCustomer } = controller
  const buttons = (
    <>
      <TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showFilterSheet(controller)} />
      <TitleButton label="搜索" icon={<SearchIcon />} onTap={() => void pushNamed('/searchCustomers')} />
    </>
  )
  return (
    <BasePage title="意向客户" right={buttons}>
      <TabPages
        scrolls
        tabs={customerTabs}
        index={customers.tab}
        onChange={customers.selectTab}
        page={(tab) => (
          <RefreshableList
            list={customers.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevel || null} onOpen={openCustomer} />}
            divided
            empty={null}
            end={<div className={styles.roomForButton} />}
          />
        )}
      />
      <AddButton label="建意向" onTap={() => void controller.addCustomer()} />
    </BasePage>
  )
})
