import { observable, runInAction } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { refuse } from '../../../core/pages/toast'
import { boolean, decimalText } from '../../../records/mapping'
import type { GiveEntity } from '../../../records/membershipGoods'
import { Form } from '../../../ui/forms/Form'
import { accountOf, type BillForm, type Kind } from './Bill'
import { BillChoices } from './BillChoices'
import { BillFiles } from './BillFiles'
import { billFields, checkedIn } from './billFields'
import { feeOf } from './fees'
import { lookUpsFor } from './lookUpsFor'
import { openingParams, upgradeParams } from './params'

export const notPossible = '不支持升级该套餐，如需升级请联系业管'
const paths = { opening: '/appapi/goodsVip/openVip', upgrade: '/appapi/goodsVip/upgradeVip' }

/** Lets a salesperson hand in what a customer has bought. */
export class DeliveryOrderController extends BaseController {
  private readonly mayShowFee = this.answerOf(boolean, '/appapi/agent/getShowBillFee', { method: 'get', ...quietly })
  /** The form stands still, while the other tabs of the app can be used. */
  @observable accessor isSending = false
  /** Of those that are handed in here one after the other. */
  @observable accessor billNumber = 1

  readonly form: BillForm = new Form(this, 'bill', billFields(this))
  readonly bill = this.form.values
  readonly found = lookUpsFor(this, this.form)
  readonly choose = new BillChoices(this, this.form, this.found)
  readonly files = new BillFiles(this, this.bill)

  override onInit() {
    this.choose.readAhead()
    void this.files.uploadAll()
  }

  get showBillFee(): boolean {
    return this.mayShowFee.value ?? true
  }

  get account() {
    return accountOf(this.bill)
  }

  /** What comes free, unless the salesperson has turned it down. */
  giftsOf = (kind: Kind): GiveEntity[] => (kind === this.bill.kind && this.bill[`${kind}Gifts`] ? (this.found.gifts.answer ?? []) : [])

  get openingFee() {
    const { openingGoods, amount, isFeeWaived } = this.bill
    if (isFeeWaived) return { text: '0' }
    return openingGoods ? feeOf(openingGoods, amount) : { text: '' }
  }

  /** The back end counts it anew for each amount. */
  get upgradeFee() {
    const { billLadingMoney = null } = this.found.upgradeFee.answer ?? {}
    return billLadingMoney === null ? '' : decimalText(billLadingMoney)
  }

  /** Who has the head office collect the payment owes no fee, until something is computed anew. */
  collectAtHeadOffice = (on: boolean) => {
    this.form.set('isPaidToHeadOffice', on)
    this.form.set('isFeeWaived', on)
  }

  send = async () => {
    const { kind } = this.bill
    if (!this.form.check(checkedIn(kind))) return
    this.isSending = true
    const { currentTabIndex } = StorageManager
    const hasArrived = await this.submitAs(kind).finally(() => (this.isSending = false))
    if (!hasArrived) return
    runInAction(() => {
      this.form.discard()
      this.form.set('kind', kind)
      this.billNumber++
    })
    if (this.isOnTop && currentTabIndex === StorageManager.currentTabIndex) void pushNamed('/billList')
  }

  private async submitAs(kind: Kind): Promise<boolean> {
    if (!(await this.waitFor(this.isComplete(kind), '正在提交'))) return false
    if (!this.form.check(checkedIn(kind))) return false // what is no longer offered has gone meanwhile
    const { superiors, gifts } = this.found
    const found = { superiors: superiors.answer ?? [], gifts: gifts.answer ?? [], fee: this.upgradeFee }
    const params = kind === 'opening' ? openingParams(this.bill, found) : upgradeParams(this.bill, found)
    const onFail = (why: string, code: number) => {
      refuse(why)
      // Packages and fees may be others by now. Where no answer has come, the same bill goes out again.
      if (code > 0) for (const offered of [this.found.goods[kind], this.found.upgradeFee]) void offered.read()
    }
    return this.submit(paths[kind], { params, onFail })
  }

  /** What goes out is what stands there, with what the back end has to say to it and every file. */
  private async isComplete(kind: Kind): Promise<boolean> {
    const { goods, superiors, gifts, upgradeFee } = this.found
    if (!(await goods[kind].obtainOrTell())) return false
    await gifts.obtain() // a sale does not wait for what would come free
    if (!(await (kind === 'opening' ? superiors : upgradeFee).obtainOrTell())) return false
    if (kind === 'upgrade' && (upgradeFee.answer?.billLadingMoney ?? 0) < 0) return refuse(notPossible)
    return (await this.files.uploadAll()) || refuse('文件未上传完，尚未提交')
  }
}
