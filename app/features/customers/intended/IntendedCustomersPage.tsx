import { observer } from 'mobx-react-lite'
import FilterIcon from '~icons/ph/funnel'
import SearchIcon from '~icons/ph/magnifying-glass'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { pushNamed } from '../../../core/navigator'
import { TabPages } from '../../../ui/tabs/TabPages'
import { AddButton } from '../AddButton'
import { CustomerList } from '../CustomerList'
import { CustomerRow } from '../CustomerRow'
import { TitleButton } from '../TitleButton'
import { customerTypes, IntendedCustomersController } from './IntendedCustomersController'
import styles from './IntendedCustomersPage.module.css'
import { showFilterSheet } from './showFilterSheet'

export const IntendedCustomersPage = observer(function IntendedCustomersPage() {
  const controller = useController(IntendedCustomersController)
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
        tabs={customerTypes}
        index={controller.tab}
        onChange={controller.selectTab}
        page={(index) => (
          <CustomerList
            list={controller.lists[index]!}
            row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevel || null} onOpen={controller.openCustomer} />}
            end={<div className={styles.roomForButton} />}
          />
        )}
      />
      <AddButton label="建意向" onTap={() => void controller.addCustomer()} />
    </BasePage>
  )
})
