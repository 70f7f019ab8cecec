import { BasePage } from '../../../../core/BasePage'
import { useController } from '../../../../core/NavigatorView'
import { CustomerRow } from '../../shared/CustomerRow'
import { CustomerSearch } from '../../shared/CustomerSearch'
import { SelectExternalCustomersController } from './SelectExternalCustomersController'

export function SelectExternalCustomersPage() {
  const controller = useController(SelectExternalCustomersController)
  return (
    <BasePage title="选择外访客户">
      <CustomerSearch
        controller={controller}
        row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevel || null} onOpen={controller.choose} />}
      />
    </BasePage>
  )
}
