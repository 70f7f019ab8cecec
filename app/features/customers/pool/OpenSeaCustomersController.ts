import { BaseController } from '../../../core/BaseController'
import { SeaCustomerEntity, type SeaCustomerRecords } from '../../../records/customers'
import { CustomerDetailsOpener } from '../shared/CustomerDetailsOpener'
import { hasCustomer } from '../shared/hasCustomer'

export class OpenSeaCustomersController extends BaseController {
  readonly customers = this.pagesOf(SeaCustomerEntity, '/appapi/agentClientPublic/list')

  private readonly detailsOpener = new CustomerDetailsOpener(this, () => this.customers)

  /** Makes the user the salesperson of a customer who has none. */
  drawCustomers = async ({ id, name }: SeaCustomerRecords) => {
    const hasHappened = () => hasCustomer(this, name, { id })
    if (await this.submit('/appapi/agentClientPublic', { params: { id }, hasHappened })) await this.customers.refreshRow(id)
  }

  openCustomer = ({ id }: SeaCustomerRecords) => this.detailsOpener.open(id)
}
