import type { BaseController } from '../../../core/BaseController'
import { AppEvent, JsBackRefreshData } from '../../../core/events'
import type { PagedList } from '../../../core/lists/PagedList'
import { openCustomerDetails } from './openCustomerDetails'

/** The user has returned from a customer's web page, and may have changed the data. So all open lists refresh the customer's row. */
const CustomerDetailsClosed = new AppEvent<number | bigint | null>()

/** Opens the customers of a list on their web pages, and refreshes their rows afterwards. */
export class CustomerDetailsOpener {
  private isOpen = false

  constructor(
    controller: BaseController<any>,
    private readonly getShownList: () => PagedList<any, any>,
  ) {
    controller.addCleanup(JsBackRefreshData.on(() => this.isOpen || void this.getShownList().refreshInPlace()))
    controller.addCleanup(CustomerDetailsClosed.on((id) => this.isOpen || void this.getShownList().refreshRow(id)))
  }

  /** `rowId` is needed only if the id of the row is not the customer's. */
  open = async (customerId: number | bigint | null, rowId = customerId) => {
    this.isOpen = true
    if (await openCustomerDetails(customerId)) {
      CustomerDetailsClosed.fire(customerId)
      await this.getShownList().refreshRow(rowId)
    }
    this.isOpen = false
  }
}
