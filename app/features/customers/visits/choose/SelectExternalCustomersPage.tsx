import { useController } from '../../../../core/pages/NavigatorView'
import { CustomerRow } from '../../shared/CustomerRow'
import { CustomerSearchPage } from '../../shared/CustomerSearchPage'
import { SelectExternalCustomersController } from './SelectExternalCustomersController'

export function SelectExternalCustomersPage() {
  const controller = useController(SelectExternalCustomersController)
  return (
    <CustomerSearchPage
      title="选择外访客户"
      controller={controller}
      row={(customer) => <CustomerRow customer={customer} level={customer.intentionLevel || null} onOpen={controller.choose} />}
    />
  )
}
