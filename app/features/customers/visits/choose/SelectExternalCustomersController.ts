import { observable } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { pushNamed } from '../../../../core/pages/navigator'
import { IntendedCustomersEntity, type IntendedCustomersRecords } from '../../../../records/customers'

const intendedStatus = 1
const ownScope = 2

export class SelectExternalCustomersController extends BaseController {
  @observable accessor keyword = ''

  readonly customers = this.pagesOf(IntendedCustomersEntity, '/appapi/agentClient/list', {
    getParams: () => ({ name: this.keyword, status: intendedStatus, queryScope: ownScope }),
  })

  search = () => this.showLoadingDuring(this.customers.reload())

  /** Opens the application for a visit. Once it is sent, the customer can't be chosen again and leaves the list. */
  choose = async (customer: IntendedCustomersRecords) => {
    const pageResult = await pushNamed('/createVisit', { args: customer })
    if (pageResult != null) await this.customers.refreshRow(customer.id)
  }
}
