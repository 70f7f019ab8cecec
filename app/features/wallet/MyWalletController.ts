import { BaseController, quietly } from '../../core/BaseController'
import { FilteredLists } from '../../core/lists/FilteredLists'
import { pushNamed } from '../../core/pages/navigator'
import { decimalText } from '../../records/mapping'
import { WalletRecordEntity, WithdrawalRecordsEntity, WithdrawInfoEntity } from '../../records/wallet'

/** What has come in and gone out. Is opened with the balance as text. */
export class MyWalletController extends BaseController<string | undefined> {
  readonly info = this.answerOf(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo', {
    isReadLater: true,
    followsChanges: true,
  })

  readonly incomes = this.pagesOf(WalletRecordEntity, '/appapi/userWallet/list')
  readonly withdrawals = this.pagesOf(WithdrawalRecordsEntity, '/appapi/userWithdraw/list')
  readonly records = new FilteredLists<unknown, object>(this, {}, () => [this.incomes, this.withdrawals])

  get balance() {
    const { value, isOutdated, wasAsked } = this.info
    if (isOutdated && wasAsked) return '--'
    return value?.balance == null ? (this.args ?? '0') : decimalText(value.balance)
  }

  refresh = () => {
    void this.info.read(quietly)
    return this.records.shown.reload()
  }

  withdraw = async () => {
    await pushNamed('/withdrawal')
    if (this.isClosed) return
    this.info.isLoaded = false // the balance from before may be wrong now
    await this.refresh()
  }
}
