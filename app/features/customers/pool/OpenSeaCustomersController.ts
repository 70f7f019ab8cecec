import { BaseController } from '../../../core/BaseController'
import { loading } from '../../../core/loading'
import { PagedList } from '../../../core/PagedList'
import { showTextToast } from '../../../core/toast'
import { SeaCustomerEntity, type SeaCustomerRecords } from '../../../records/customers'
import { any } from '../../../records/mapping'
import { openCustomerDetails } from '../shared/openCustomerDetails'

const pageSize = 10

export class OpenSeaCustomersController extends BaseController {
  readonly customers = new PagedList(
    pageSize,
    ({ pageNum }) =>
      this.postRequest(SeaCustomerEntity, '/appapi/agentClientPublic/list', {
        params: { pageSize, pageNum },
        showLoadAnimation: false,
        onFail: () => {},
      }),
    { rows: ({ records }) => records, hasMore: ({ hasNext, records }) => hasNext ?? records?.length === pageSize },
  )

  override onInit() {
    void loading.during(this.customers.reload())
  }

  /** Makes a customer of the pool the user's own. */
  drawCustomers = async ({ id }: SeaCustomerRecords) => {
    const { succeeded, msg } = await this.postRequest(any, '/appapi/agentClientPublic', { params: { id }, once: true })
    if (!succeeded) return
    showTextToast(msg || '操作成功')
    await this.customers.refreshInPlace()
  }

  openCustomer = async ({ id }: SeaCustomerRecords) => {
    if (await openCustomerDetails(id)) await this.customers.refreshInPlace()
  }
}
