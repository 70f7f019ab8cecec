import { BaseController, quietly } from '../../../core/BaseController'
import { PagedList } from '../../../core/lists/PagedList'
import { SeaCustomerEntity, type SeaCustomerRecords } from '../../../records/customers'
import { CustomerPages } from '../shared/CustomerPages'

const pageSize = 10

export class OpenSeaCustomersController extends BaseController {
  readonly customers = new PagedList(
    pageSize,
    ({ pageNum }) =>
      this.postRequest(SeaCustomerEntity, '/appapi/agentClientPublic/list', {
        params: { pageSize, pageNum },
        ...quietly,
      }),
    { rows: ({ records }) => records, hasMore: ({ hasNext, records }) => hasNext ?? records?.length === pageSize },
  )

  private readonly pages = new CustomerPages(this, () => this.customers)

  override onInit() {
    void this.waitFor(this.customers.reload())
  }

  /** Makes a customer of the pool the user's own. */
  drawCustomers = async ({ id }: SeaCustomerRecords) => {
    if (await this.submit('/appapi/agentClientPublic', { params: { id }, once: true })) await this.customers.refreshRow(id)
  }

  openCustomer = ({ id }: SeaCustomerRecords) => this.pages.open(id)
}
