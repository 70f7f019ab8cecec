import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { FilteredLists } from '../../../core/lists/FilteredLists'
import { pushNamed } from '../../../core/pages/navigator'
import { IntendedCustomersEntity, type IntendedCustomersRecords } from '../../../records/customers'
import { emptyValues, FieldSet } from '../../../ui/forms/FieldSet'
import { CustomerConfig } from '../shared/CustomerConfig'
import { CustomerDetailsOpener } from '../shared/CustomerDetailsOpener'
import { type CustomerFilter, createCustomerFilter, customerParams } from './CustomerFilter'

/** Names of the tabs. A customer's status is the index of the tab plus 1. */
export const customerTabs = ['意向客户', '待外访客户', '成交客户', '无效客户']

export class IntendedCustomersController extends BaseController {
  @observable accessor filterTab = 0
  private readonly config = new CustomerConfig(this)
  private readonly fields = createCustomerFilter(this.config)
  readonly customers = new FilteredLists(this, emptyValues(this.fields), (filter) =>
    customerTabs.map((_type, index) => this.customersWithStatus(index + 1, filter)),
  )

  readonly filter = new FieldSet(this.fields, this.customers.filter)
  private readonly detailsOpener = new CustomerDetailsOpener(this, () => this.customers.shownList)

  override onInit() {
    this.config.preload()
  }

  private customersWithStatus(status: number, filter: () => CustomerFilter) {
    return this.pagesOf(IntendedCustomersEntity, '/appapi/agentClient/list', {
      getParams: () => ({ ...customerParams(filter()), status }),
      getRows: ({ records }) => records?.filter((customer) => customer.status === String(status)) ?? [],
    })
  }

  openCustomer = async ({ name, id }: IntendedCustomersRecords) => {
    if (name) await this.detailsOpener.open(id)
  }

  addCustomer = async () => {
    const pageResult = await pushNamed('/createIntent')
    if (pageResult !== undefined) await this.customers.shownList.refreshTop()
  }
}
