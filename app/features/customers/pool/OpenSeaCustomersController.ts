import { BaseController, quietly } from '../../../core/BaseController'
import { loading } from '../../../core/loading'
import { PagedList } from '../../../core/PagedList'
import { SeaCustomerEntity, type SeaCustomerRecords } from '../../../records/customers'
import { openCustomerDetails } from '../shared/openCustomerDetails'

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

  override onInit() {
    void loading.during(this.customers.reload())
  }

  /** Makes a customer of the pool the user's own. */
  drawCustomers = async ({ id }: SeaCustomerRecords) => {
    if (await this.submit('/appapi/agentClientPublic', { params: { id }, once: true })) await this.customers.refreshInPlace()
  }

  openCustomer = async ({ id }: SeaCustomerRecords) => {
    if (await openCustomerDetails(id)) await this.customers.refreshInPlace()
  }
}
