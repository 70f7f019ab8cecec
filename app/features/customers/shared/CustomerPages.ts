import type { BaseController } from '../../../core/BaseController'
import { JsBackRefreshData } from '../../../core/events'
import type { PagedList } from '../../../core/PagedList'
import { openCustomerDetails } from './openCustomerDetails'

/** Opens the customers of a list on the platform's pages, and follows in the list what is done to them there. */
export class CustomerPages {
  private isOpen = false

  constructor(
    controller: BaseController<any>,
    private readonly shownList: () => PagedList<any, any>,
  ) {
    controller.untilClosed(JsBackRefreshData.on(() => this.isOpen || void this.shownList().refreshInPlace()))
  }

  /** `rowId` names the row, where that is not the customer's own. */
  open = async (customerId: number | bigint | null, rowId = customerId) => {
    this.isOpen = true
    if (await openCustomerDetails(customerId)) await this.shownList().refreshRow(rowId)
    this.isOpen = false
  }
}
