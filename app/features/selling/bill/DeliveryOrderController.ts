import { observable, runInAction } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { boolean, decimalText } from '../../../records/mapping'
import type { GiveEntity } from '../../../records/membershipGoods'
import { Form } from '../../../ui/forms/Form'
import { accountOf, type BillForm, type SaleKind } from './Bill'
import { BillChoices } from './BillChoices'
import { BillFiles } from './BillFiles'
import { billFields, fieldsToCheck } from './billFields'
import { feeOf } from './fees'
import { lookUpsFor } from './lookUpsFor'
import { openingParams, upgradeParams } from './params'

export const upgradeRefusedText = '不支持升级该套餐，如需升级请联系业管'
const paths = { opening: '/appapi/goodsVip/openVip', upgrade: '/appapi/goodsVip/upgradeVip' }

/** Lets a salesperson submit a bill, which is the sale of a membership. */
export class DeliveryOrderController extends BaseController {
  private readonly mayShowFee = this.remoteValue(boolean, '/appapi/agent/getShowBillFee', { method: 'get', ...quietly })
  /** Disables the form. The other tabs of the app still work. */
  @observable accessor isSending = false
  /** Number of the current bill, among those that are submitted one after the other. */
  @observable accessor billNumber = 1

  readonly form: BillForm = new Form(this, 'bill', billFields(this))
  readonly bill = this.form.values
  readonly found = lookUpsFor(this, this.form)
  readonly choose = new BillChoices(this, this.form, this.found)
  readonly files = new BillFiles(this, this.bill)

  override onInit() {
    this.choose.preload()
    void this.files.uploadAll()
  }

  get showBillFee(): boolean {
    return this.mayShowFee.value ?? true
  }

  get account() {
    return accountOf(this.bill)
  }

  /** The free gifts, unless the salesperson has removed them. */
  giftsOf = (kind: SaleKind): GiveEntity[] =>
    kind === this.bill.kind && this.bill[`${kind}Gifts`] ? (this.found.gifts.currentValue ?? []) : []

  get openingFee() {
    const { openingGoods, amount, isFeeWaived } = this.bill
    if (isFeeWaived) return { text: '0' }
    return openingGoods ? feeOf(openingGoods, amount) : { text: '' }
  }

  /** The back end calculates this fee for each amount. */
  get upgradeFee() {
    const { billLadingMoney = null } = this.found.upgradeFee.currentValue ?? {}
    return billLadingMoney === null ? '' : decimalText(billLadingMoney)
  }

  /** If the head office collects the payment, the fee is 0 until it is calculated again. */
  collectAtHeadOffice = (on: boolean) => {
    this.form.set('isPaidToHeadOffice', on)
    this.form.set('isFeeWaived', on)
  }

  send = async () => {
    const { kind } = this.bill
    if (!this.form.check(fieldsToCheck(kind))) return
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

  private async submitAs(kind: SaleKind): Promise<boolean> {
    if (!(await this.showLoadingDuring(this.isComplete(kind), '正在提交'))) return false
    if (!this.form.check(fieldsToCheck(kind))) return false // `isComplete` may have reset choices that are no longer available
    const { superiors, gifts } = this.found
    const found = { superiors: superiors.currentValue ?? [], gifts: gifts.currentValue ?? [], fee: this.upgradeFee }
    const params = kind === 'opening' ? openingParams(this.bill, found) : upgradeParams(this.bill, found)
    const onFail = (why: string, code: number) => {
      showErrorToast(why)
      // After a rejection, packages and fees may have changed. Without a response, they are kept, so that the same bill is sent
      // again.
      if (code > 0) for (const offered of [this.found.goods[kind], this.found.upgradeFee]) void offered.load()
    }
    return this.submit(paths[kind], { params, onFail })
  }

  /** Waits for the lookups and uploads that the bill needs. If one of them fails, shows why. */
  private async isComplete(kind: SaleKind): Promise<boolean> {
    const { goods, superiors, gifts, upgradeFee } = this.found
    if (!(await goods[kind].obtainOrShowError())) return false
    await gifts.obtain() // the result does not matter, because a bill can be sent without gifts
    if (!(await (kind === 'opening' ? superiors : upgradeFee).obtainOrShowError())) return false
    if (kind === 'upgrade' && (upgradeFee.currentValue?.billLadingMoney ?? 0) < 0) return showErrorToast(upgradeRefusedText)
    return (await this.files.uploadAll()) || showErrorToast('文件未上传完，尚未提交')
  }
}
