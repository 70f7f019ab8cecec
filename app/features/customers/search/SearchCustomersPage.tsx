import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { CustomerRow } from '../shared/CustomerRow'
import { CustomerSearch } from '../shared/CustomerSearch'
import { SearchCustomersController } from './SearchCustomersController'

export function SearchCustomersPage() {
  const controller = useController(SearchCustomersController)
  return (
    <BasePage title="查询客户">
      <CustomerSearch
        controller={controller}
        row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevelStr ?? ''} onOpen={controller.openCustomer} />}
        empty={null}
      />
    </BasePage>
  )
}
