import { observable } from 'mobx'
import { BaseController, quietly } from '../../../core/BaseController'
import { byFilter } from '../../../core/lists/byFilter'
import { PagedList } from '../../../core/lists/PagedList'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { CustomerPages } from '../shared/CustomerPages'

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

  private readonly pages = new CustomerPages(this, () => this.customers)

  search = () => this.waitFor(this.customers.reload())

  openCustomer = async ({ name, id }: CustomerEntity) => {
    if (name) await this.pages.open(id)
  }
}
