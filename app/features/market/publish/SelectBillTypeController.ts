import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { BillTypeEntity } from '../../../records/marketBills'

/** What kind of order the user publishes. */
export class SelectBillTypeController extends BaseController {
  readonly billTypes = this.answerOf(list(BillTypeEntity), '/appapi/lawMarketBizKind/getFirstList', { method: 'get' })

  publish = async (type: BillTypeEntity) => {
    if (await pushNamed('/publishBill', { args: { type } })) this.complete()
  }
}
