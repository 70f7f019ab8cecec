import type { BaseController } from '../../core/BaseController'
import { refuse, showTextToast } from '../../core/pages/toast'
import type { BaseResponse } from '../../core/requests/BaseResponse'
import type { PayOrderEntity } from '../../records/orders'
import type { PayEntity } from '../../records/pending'
import { AliTools } from '../AliTools'
import { WechatTools } from '../WechatTools'
import { awaitedPayments, PaymentSettled } from './AwaitedPayments'
import type { Place } from './places'

/** As the back end counts them. */
export const paymentApps = { wechat: 1, alipay: 2 }

interface PaymentOptions {
  /** The back end says that this order is paid. */
  onPaid: (order: string) => void
}

/** The way of a payment on one page: data from the back end, over to the payment app, and on once the back end has said yes. */
export class Payment {
  constructor(
    controller: BaseController<any>,
    private readonly place: Place,
    { onPaid }: PaymentOptions,
  ) {
    controller.untilClosed(PaymentSettled.on((settled) => settled.isPaid && settled.place === place.name && onPaid(settled.order)))
  }

  /** It was handed over, and the back end has not decided yet: no second payment is offered. */
  isAwaited = (order: string) => awaitedPayments.find(this.place.name, order) !== undefined

  /** `request` gets what the payment app wants to know. */
  async pay(order: string, paymentApp: number, request: () => Promise<BaseResponse<PayOrderEntity | PayEntity>>): Promise<void> {
    if (this.isAwaited(order)) return void refuse('支付结果确认中，请稍候')
    const { succeeded, result, dataString } = await request()
    if (!succeeded) return
    const forAlipay = dataString ?? (result && 'orderStr' in result ? result.orderStr : null)
    if (paymentApp === paymentApps.alipay ? !forAlipay : !result) return showTextToast('支付失败')
    const { name } = this.place
    awaitedPayments.add(name, order)
    // The user may be long in the payment app, or never come back to this page.
    const paying = paymentApp === paymentApps.alipay ? AliTools.pay(forAlipay) : WechatTools.wechatPay(result as PayEntity)
    void paying.then((saidPaid) => awaitedPayments.hear(name, order, saidPaid))
  }
}
