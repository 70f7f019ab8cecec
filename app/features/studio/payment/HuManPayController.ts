import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { type CreateOrderEntity, type CreateOrderPaymentTypeResVoList, PayOrderEntity } from '../../../records/orders'
import { Payment } from '../../../services/payments/Payment'
import { studioPayments } from '../../../services/payments/paymentAreas'

/** The page is opened with the order that is to be paid. */
export class HuManPayController extends BaseController<CreateOrderEntity | undefined> {
  readonly order = this.args
  @observable accessor selectedPayType: CreateOrderPaymentTypeResVoList | null = null
  readonly payment = new Payment(this, studioPayments, { order: () => this.order?.orderNo ?? '', onPaid: this.complete })

  getOrderSnPay = async () => {
    const { order, selectedPayType } = this
    if (!selectedPayType) return showTextToast('请选择支付方式')
    const params = { orderNo: order?.orderNo ?? '', paymentType: selectedPayType.value }
    await this.payment.pay(selectedPayType.value ?? 0, () => this.change(PayOrderEntity, '/appapi/userOrder/initiateOrderPay', { params }))
  }
}
