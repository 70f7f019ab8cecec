import { observable } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import { loading } from '../../../core/loading'
import { PagedList } from '../../../core/PagedList'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { byFilter } from '../shared/byFilter'
import { openCustomerDetails } from '../shared/openCustomerDetails'

export class SearchCustomersController extends BaseController {
  @observable accessor keyword = ''

  readonly customers = new PagedList(
    10,
    byFilter(
      () => this.keyword,
      (name, { pageSize, pageNum }) =>
        this.postRequest(FoundCustomers, '/appapi/agentClient/list', {
          params: { name, pageSize, pageNum },
          ...quietly,
        }),
    ),
    { rows: ({ records }) => records },
  )

  override onInit() {
    this.untilClosed(JsBackRefreshData.on(this.customers.refreshInPlace))
  }

  search = () => loading.during(this.customers.reload())

  openCustomer = async ({ name, id }: CustomerEntity) => {
    if (name && (await openCustomerDetails(id))) await this.customers.refreshInPlace()
  }
}
