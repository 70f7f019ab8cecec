import { observable, runInAction } from 'mobx'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { boolean, decimalText } from '../../../records/mapping'
import type { GiveEntity } from '../../../records/membershipGoods'
import { Form } from '../../../ui/forms/Form'
import { createSaleLookUps } from './createSaleLookUps'
import { openingFeeOf } from './fees'
import { accountOf, type SaleForm, type SaleKind } from './MembershipSale'
import { openingParams, upgradeParams } from './params'
import { SalePhotos } from './SalePhotos'
import { SalePickers } from './SalePickers'
import { fieldsToCheck, saleFields } from './saleFields'

export const upgradeRefusedText = '不支持升级该套餐，如需升级请联系业管'
const paths = { opening: '/appapi/goodsVip/openVip', upgrade: '/appapi/goodsVip/upgradeVip' }

/** Lets a salesperson submit the sale of a membership for review. */
export class DeliveryOrderController extends BaseController {
  private readonly feeVisibility = this.remoteValue(boolean, '/appapi/agent/getShowBillFee', { method: 'get', ...quietly })
  /** Disables the form. The other tabs of the app still work. */
  @observable accessor isSending = false
  /** Increases with each submitted sale, because the next one gets a new form. */
  @observable accessor saleNumber = 1

  readonly form: SaleForm = new Form(this, 'bill', saleFields(this))
  readonly sale = this.form.values
  readonly lookUps = createSaleLookUps(this, this.form)
  readonly pickers = new SalePickers(this, this.form, this.lookUps)
  readonly files = new SalePhotos(this, this.sale)

  override onInit() {
    this.pickers.preload()
    this.files.resumeUploads()
  }

  get showBillFee(): boolean {
    return this.feeVisibility.value ?? true
  }

  get account() {
    return accountOf(this.sale)
  }

  /** The free gifts, unless the salesperson has removed them. */
  giftsOf = (kind: SaleKind): GiveEntity[] =>
    kind === this.sale.kind && this.sale[`${kind}Gifts`] ? (this.lookUps.gifts.currentValue ?? []) : []

  get openingFee() {
    const { openingGoods, amount, isFeeWaived } = this.sale
    if (isFeeWaived) return { text: '0' }
    return openingGoods ? openingFeeOf(openingGoods, amount) : { text: '' }
  }

  /** The back end calculates this fee for each amount. */
  get upgradeFee() {
    const { billLadingMoney = null } = this.lookUps.upgradeFee.currentValue ?? {}
    return billLadingMoney === null ? '' : decimalText(billLadingMoney)
  }

  /** If the head office collects the payment, the fee is 0 until it is calculated again. */
  collectAtHeadOffice = (isOn: boolean) => {
    this.form.set('isPaidToHeadOffice', isOn)
    this.form.set('isFeeWaived', isOn)
  }

  send = async () => {
    const { kind } = this.sale
    if (!this.form.check(fieldsToCheck(kind))) return
    this.isSending = true
    const { currentTabIndex } = StorageManager
    const isSubmitted = await this.submitSale(kind).finally(() => (this.isSending = false))
    if (!isSubmitted) return
    runInAction(() => {
      this.form.discard()
      this.form.set('kind', kind)
      this.saleNumber++
    })
    if (this.isOnTop && currentTabIndex === StorageManager.currentTabIndex) void pushNamed('/billList')
  }

  private async submitSale(kind: SaleKind): Promise<boolean> {
    if (!(await this.showLoadingDuring(this.ensureComplete(kind), '正在提交'))) return false
    if (!this.form.check(fieldsToCheck(kind))) return false // `ensureComplete` may have reset choices that are no longer available
    const { superiors, gifts } = this.lookUps
    const loadedData = { superiors: superiors.currentValue ?? [], gifts: gifts.currentValue ?? [], fee: this.upgradeFee }
    const params = kind === 'opening' ? openingParams(this.sale, loadedData) : upgradeParams(this.sale, loadedData)
    const onFail = (reason: string, code: number) => {
      showErrorToast(reason)
      // After a rejection, packages and fees may have changed. Without a response, they are kept, so that the same sale is sent
      // again.
      if (code > 0) for (const lookUp of [this.lookUps.goods[kind], this.lookUps.upgradeFee]) void lookUp.load()
    }
    return this.submit(paths[kind], { params, onFail })
  }

  /** Waits for the lookups and uploads that the sale needs. If one of them fails, shows why. */
  private async ensureComplete(kind: SaleKind): Promise<boolean> {
    const { goods, superiors, gifts, upgradeFee } = this.lookUps
    if (!(await goods[kind].ensureLoadedOrShowError())) return false
    await gifts.ensureLoaded() // the result does not matter, because gifts are optional
    if (!(await (kind === 'opening' ? superiors : upgradeFee).ensureLoadedOrShowError())) return false
    if (kind === 'upgrade' && (upgradeFee.currentValue?.billLadingMoney ?? 0) < 0) return showErrorToast(upgradeRefusedText)
    return (await this.files.uploadAll(kind)) || showErrorToast('文件未上传完，尚未提交')
  }
}
