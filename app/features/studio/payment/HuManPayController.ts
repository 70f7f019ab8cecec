import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/pages/toast'
import { type CreateOrderEntity, type CreateOrderPaymentTypeResVoList, PayOrderEntity } from '../../../records/orders'
import { Payment } from '../../../services/payments/Payment'
import { studioPayments } from '../../../services/payments/places'

/** Opened with the order that is to be paid. */
export class HuManPayController extends BaseController<CreateOrderEntity | undefined> {
  readonly order = this.args
  @observable accessor selectedPayType: CreateOrderPaymentTypeResVoList | null = null
  readonly payment = new Payment(this, studioPayments, {
    onPaid: (orderNo) => orderNo === this.order?.orderNo && this.complete(),
  })

  get methods() {
    return this.order?.paymentTypeResVoList?.filter(({ enable }) => enable) ?? []
  }

  getOrderSnPay = async () => {
    const { order, selectedPayType } = this
    if (!selectedPayType) return showTextToast('请选择支付方式')
    const orderNo = order?.orderNo ?? ''
    const params = { orderNo, paymentType: selectedPayType.value }
    await this.payment.pay(orderNo, selectedPayType.value ?? 0, () =>
      this.change(PayOrderEntity, '/appapi/userOrder/initiateOrderPay', { params }),
    )
  }
}
