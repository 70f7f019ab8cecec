import { BaseController } from '../../core/BaseController'
import { WithdrawalRecordsEntity } from '../../records/wallet'

export class WithdrawalRecordsController extends BaseController {
  readonly withdrawals = this.pagesOf(WithdrawalRecordsEntity, '/appapi/userWithdraw/list')
}
