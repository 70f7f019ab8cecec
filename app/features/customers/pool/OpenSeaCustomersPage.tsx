import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SwipeRow } from '../../../ui/lists/SwipeRow'
import { CustomerRow } from '../shared/CustomerRow'
import { OpenSeaCustomersController } from './OpenSeaCustomersController'

export function OpenSeaCustomersPage() {
  const controller = useController(OpenSeaCustomersController)
  return (
    <BasePage title="意向公海">
      <RefreshableList
        list={controller.customers}
        rowKey={({ id }) => id ?? ''}
        row={(customer) => (
          <SwipeRow actions={[{ label: '领取', onAction: () => controller.drawCustomers(customer) }]}>
            <CustomerRow customer={customer} level={customer.intentionLevelStr || null} onOpen={controller.openCustomer} />
          </SwipeRow>
        )}
        divided
        empty={null}
      />
    </BasePage>
  )
}
