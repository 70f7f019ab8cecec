import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { CustomerPages } from '../shared/CustomerPages'

export class SearchCustomersController extends BaseController {
  @observable accessor keyword = ''

  readonly customers = this.pagesOf(FoundCustomers, '/appapi/agentClient/list', { by: () => ({ name: this.keyword }), isReadLater: true })

  private readonly pages = new CustomerPages(this, () => this.customers)

  search = () => this.waitFor(this.customers.reload())

  openCustomer = async ({ name, id }: CustomerEntity) => {
    if (name) await this.pages.open(id)
  }
}
