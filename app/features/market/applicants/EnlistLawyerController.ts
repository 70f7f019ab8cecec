import { observable } from 'mobx'
import { BaseController, withoutIndicator } from '../../../core/BaseController'
import { amountOf } from '../../../core/helpers/money'
import { checkoutIsNumber } from '../../../core/helpers/ToolsUtil'
import { navigator, pushNamed, removeRouteUntil } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { EnlistLawyerDetailEntity } from '../../../records/marketOrders'
import { PayEntity } from '../../../records/pending'
import { Payment } from '../../../services/payments/Payment'
import { marketPayments } from '../../../services/payments/paymentAreas'
import { bind } from '../../../ui/fields/bind'
import { choosePaymentApp } from '../../../ui/payments/choosePaymentApp'
import { confirmCompletion } from '../shared/confirmCompletion'
import { showBillMoneyDialog } from './showBillMoneyDialog'

/**
 * A lawyer who offers to take an order. The user hires them by paying, and releases the money once the work is done. The page
 * is opened with the offer's id.
 */
export class EnlistLawyerController extends BaseController<number | bigint | null> {
  readonly source = this.remoteValue(EnlistLawyerDetailEntity, `/appapi/lawMarketOrderRecruited/getLawDetails/${this.args}`, {
    followsChanges: true,
  })
  /** The typed price, which is kept while the payment dialog is closed. */
  @observable accessor payAmount = ''

  readonly payment = new Payment(this, marketPayments, {
    order: () => String(this.lawyer?.lawMarketOrderId),
    onPaid: () => this.showOrder(),
  })

  get lawyer() {
    return this.source.value
  }

  hire = () =>
    showBillMoneyDialog(bind<EnlistLawyerController>(this, 'payAmount'), this.pay, {
      lawyer: this.lawyer!.lawNickname,
      isAwaited: () => this.payment.isAwaited,
    })

  /** The dialog stays open until the back end confirms the payment, so that the user can try again. */
  private pay = async () => {
    const { payAmount, lawyer } = this
    if (!checkoutIsNumber(payAmount, { checkDouble: true }) || amountOf(payAmount).lte(0)) return showErrorToast('请输入正确的金额')
    const paymentType = await choosePaymentApp()
    if (!paymentType) return
    const params = { id: lawyer!.id, payAmount, paymentType }
    await this.payment.pay(paymentType, () => this.change(PayEntity, '/appapi/lawMarketOrder/payOrder', { params }))
  }

  completeOrder = async () => {
    if (await confirmCompletion(this, this.lawyer!.lawMarketOrderId)) this.showOrder()
  }

  refund = async () => {
    const result = await pushNamed('/billRefund', { args: this.lawyer!.lawMarketOrderId })
    if (result !== undefined) await this.source.load(withoutIndicator)
  }

  /** Returns to the order, unless the user has opened another page. */
  private showOrder() {
    if (navigator.topPage === this.route) removeRouteUntil('/billOrderDetail')
    this.complete()
  }
}
