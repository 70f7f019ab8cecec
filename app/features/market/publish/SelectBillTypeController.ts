import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { list } from '../../../records/mapping'
import { BillTypeEntity } from '../../../records/marketBills'

/** Lets the user choose the type of a new order. */
export class SelectBillTypeController extends BaseController {
  readonly billTypes = this.remoteValue(list(BillTypeEntity), '/appapi/lawMarketBizKind/getFirstList', { method: 'get' })

  publish = async (type: BillTypeEntity) => {
    if (await pushNamed('/publishBill', { args: { type } })) this.complete()
  }
}
