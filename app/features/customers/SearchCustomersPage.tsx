import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/BasePage'
import { useController } from '../../core/NavigatorView'
import { SearchBar } from '../../ui/SearchBar'
import { CustomerList } from './CustomerList'
import { CustomerRow } from './CustomerRow'
import { SearchCustomersController } from './SearchCustomersController'
import styles from './SearchCustomersPage.module.css'

export const SearchCustomersPage = observer(function SearchCustomersPage() {
  const controller = useController(SearchCustomersController)
  return (
    <BasePage title="查询客户">
      <div className={styles.page}>
        <SearchBar
          hint="搜索客户名称"
          value={controller.keyword}
          onChange={(text) => (controller.keyword = text)}
          onSearch={() => void controller.search()}
        />
        <CustomerList
          list={controller.customers}
          row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevelStr ?? ''} onOpen={controller.openCustomer} />}
        />
      </div>
    </BasePage>
  )
})
