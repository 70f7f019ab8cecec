import { observable } from 'mobx'
import { BaseController, quietly } from '../../core/BaseController'
import { FilteredLists } from '../../core/lists/FilteredLists'
import { pushNamed } from '../../core/pages/navigator'
import { decimalText } from '../../records/mapping'
import { WalletRecordEntity, WithdrawalRecordsEntity, WithdrawInfoEntity } from '../../records/wallet'

/** The balance, income and withdrawals. The page's argument is the balance as text. */
export class MyWalletController extends BaseController<string | undefined> {
  readonly info = this.remoteValue(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo', {
    isManual: true,
    followsChanges: true,
  })

  readonly incomes = this.pagesOf(WalletRecordEntity, '/appapi/userWallet/list')
  readonly withdrawals = this.pagesOf(WithdrawalRecordsEntity, '/appapi/userWithdraw/list')
  readonly records = new FilteredLists<unknown, object>(this, {}, () => [this.incomes, this.withdrawals])

  /** The balance that is shown until the current one has loaded. */
  @observable private accessor provisionalBalance = this.args ?? '0'

  get balance() {
    const { value, isLoaded } = this.info
    return isLoaded && value?.balance != null ? decimalText(value.balance) : this.provisionalBalance
  }

  refresh = () => {
    void this.info.load(quietly)
    return this.records.shownList.reload()
  }

  withdraw = async () => {
    await pushNamed('/withdrawal')
    if (this.isClosed) return
    this.info.isLoaded = false
    this.provisionalBalance = '--' // because the old balance may be wrong now
    await this.refresh()
  }
}
