import type { BaseController } from '../../../core/BaseController'
import { AppEvent, JsBackRefreshData } from '../../../core/events'
import type { PagedList } from '../../../core/lists/PagedList'
import { openCustomerDetails } from './openCustomerDetails'

/** A customer was looked at on the platform's pages, where much can change. Other open lists may show them too. */
const CustomerSeen = new AppEvent<number | bigint | null>()

/** Opens the customers of a list on the platform's pages, and follows in the list what is done to them there. */
export class CustomerPages {
  private isOpen = false

  constructor(
    controller: BaseController<any>,
    private readonly shownList: () => PagedList<any, any>,
  ) {
    controller.untilClosed(JsBackRefreshData.on(() => this.isOpen || void this.shownList().refreshInPlace()))
    controller.untilClosed(CustomerSeen.on((id) => this.isOpen || void this.shownList().refreshRow(id)))
  }

  /** `rowId` names the row, where that is not the customer's own. */
  open = async (customerId: number | bigint | null, rowId = customerId) => {
    this.isOpen = true
    if (await openCustomerDetails(customerId)) {
      CustomerSeen.fire(customerId)
      await this.shownList().refreshRow(rowId)
    }
    this.isOpen = false
  }
}
