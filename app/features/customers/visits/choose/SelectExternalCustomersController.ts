import { observable } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { pushNamed } from '../../../../core/pages/navigator'
import { IntendedCustomersEntity, type IntendedCustomersRecords } from '../../../../records/customers'

const intended = 1
const ownOnly = 2

export class SelectExternalCustomersController extends BaseController {
  @observable accessor keyword = ''

  readonly customers = this.pagesOf(IntendedCustomersEntity, '/appapi/agentClient/list', {
    getParams: () => ({ name: this.keyword, status: intended, queryScope: ownOnly }),
  })

  search = () => this.showLoadingDuring(this.customers.reload())

  /** Opens the application for a visit. Once it is sent, the customer can't be chosen again and leaves the list. */
  choose = async (customer: IntendedCustomersRecords) => {
    const made = await pushNamed('/createVisit', { args: customer })
    if (made != null) await this.customers.refreshRow(customer.id)
  }
}
