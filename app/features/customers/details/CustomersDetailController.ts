import { BaseController } from '../../../core/BaseController'
import { CustomerEntity } from '../../../records/customers'

export class CustomersDetailController extends BaseController<number | bigint | string | undefined> {
  override onInit() {
    void this.getRequest(CustomerEntity, '/appapi/agentClient_details', { params: { id: this.args } })
  }
}
