import { observableRef } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { showErrorToast } from '../../../core/pages/toast'
import { list } from '../../../records/mapping'
import { CreateOrderPaymentTypeResVoList, PayOrderEntity } from '../../../records/orders'
import { Payment } from '../../../services/payments/Payment'
import { shopPayments } from '../../../services/payments/paymentAreas'
import { MallRoutes } from '../shared/MallRoutes'

export interface PayArguments {
  orderNo: string
  /** In fen. */
  price: number
}

export class PayController extends BaseController<PayArguments> {
  readonly methods = this.remoteValue(list(CreateOrderPaymentTypeResVoList), '/appapi/mallUser/order/getPaymentTypes', { method: 'get' })
  @observableRef accessor chosen: CreateOrderPaymentTypeResVoList | null = null
  /** While a payment is not confirmed, no second one is offered. */
  readonly payment = new Payment(this, shopPayments, { order: () => this.args.orderNo, onPaid: () => this.showSuccess() })

  choose = (method: CreateOrderPaymentTypeResVoList) => {
    this.chosen = method
  }

  payShop = async () => {
    const { orderNo } = this.args
    const paymentType = this.chosen?.value
    if (paymentType == null) return void showErrorToast('请选择支付方式')
    await this.payment.pay(paymentType, () =>
      this.change(PayOrderEntity, '/appapi/mallUser/order/initiateOrderPay', { params: { orderNo, paymentType } }),
    )
  }

  /** Opens the success page, unless the user has opened another page. */
  private showSuccess() {
    if (!this.isCovered) void MallRoutes.pushTo('/paySuccess', this.args.orderNo)
    this.leave()
  }
}
