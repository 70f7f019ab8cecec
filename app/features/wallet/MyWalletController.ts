import { observable } from 'mobx'
import { BaseController, quietly } from '../../core/BaseController'
import { TabbedLists } from '../../core/lists/TabbedLists'
import { pushNamed } from '../../core/pages/navigator'
import { decimalText } from '../../records/mapping'
import { WalletRecordEntity, WithdrawalRecordsEntity, WithdrawInfoEntity } from '../../records/wallet'

/** What has come in and gone out. Is opened with the balance as text. */
export class MyWalletController extends BaseController<string | undefined> {
  @observable accessor balance = this.args ?? '0'

  readonly incomes = this.pagesOf(WalletRecordEntity, '/appapi/userWallet/list')
  readonly withdrawals = this.pagesOf(WithdrawalRecordsEntity, '/appapi/userWithdraw/list')
  readonly records = new TabbedLists<unknown, object>(this, {}, () => [this.incomes, this.withdrawals])

  override onInit() {
    void this.records.search()
  }

  refresh = () => {
    void this.readBalance()
    return this.records.shown.reload()
  }

  private async readBalance() {
    const { result } = await this.postRequest(WithdrawInfoEntity, '/appapi/userWithdraw/getWithdrawInfo', quietly)
    if (result?.balance != null) this.balance = decimalText(result.balance)
  }

  withdraw = async () => {
    await pushNamed('/withdrawal')
    if (!this.isClosed) await this.refresh()
  }
}
