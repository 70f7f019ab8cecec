import { observableShallow } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { BillTypeEntity } from '../../../records/marketBills'

/** What kind of order the user publishes. */
export class SelectBillTypeController extends BaseController {
  @observableShallow accessor billTypes: BillTypeEntity[] | null = null

  override onInit() {
    this.readPage(this.read)
  }

  read = async () => {
    const { result } = await this.getRequest(list(BillTypeEntity), '/appapi/lawMarketBizKind/getFirstList')
    this.billTypes = result ?? this.billTypes
  }

  publish = async (type: BillTypeEntity) => {
    if (await pushNamed('/publishBill', { args: { type } })) this.complete()
  }
}
