import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { CustomerDetailsOpener } from '../shared/CustomerDetailsOpener'

export class SearchCustomersController extends BaseController {
  @observable accessor keyword = ''

  readonly customers = this.pagesOf(FoundCustomers, '/appapi/agentClient/list', {
    getParams: () => ({ name: this.keyword }),
    isManual: true,
  })

  private readonly detailsOpener = new CustomerDetailsOpener(this, () => this.customers)

  search = () => this.showLoadingDuring(this.customers.reload())

  openCustomer = async ({ name, id }: CustomerEntity) => {
    if (name) await this.detailsOpener.open(id)
  }
}
