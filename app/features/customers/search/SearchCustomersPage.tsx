import { useController } from '../../../core/pages/NavigatorView'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { CustomerRow } from '../shared/CustomerRow'
import { CustomerSearchPage } from '../shared/CustomerSearchPage'
import { SearchCustomersController } from './SearchCustomersController'

export function SearchCustomersPage() {
  const controller = useController(SearchCustomersController)
  return (
    <CustomerSearchPage
      title="查询客户"
      autoFocus
      controller={controller}
      row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevelStr ?? ''} onOpen={controller.openCustomer} />}
      empty={<NoDataLine text="暂无数据" />}
    />
  )
}
