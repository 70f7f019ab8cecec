import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { CustomerList } from '../CustomerList'
import { CustomerRow } from '../CustomerRow'
import { OpenSeaCustomersController } from './OpenSeaCustomersController'
import { SwipeRow } from './SwipeRow'

export const OpenSeaCustomersPage = observer(function OpenSeaCustomersPage() {
  const controller = useController(OpenSeaCustomersController)
  return (
    <BasePage title="意向公海">
      <CustomerList
        list={controller.customers}
        row={(customer) => (
          <SwipeRow action="领取" onAction={() => controller.drawCustomers(customer)}>
            <CustomerRow customer={customer} level={customer.intentionLevelStr || null} onOpen={controller.openCustomer} />
          </SwipeRow>
        )}
      />
    </BasePage>
  )
})
