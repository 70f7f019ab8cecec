import type { BaseController } from '../../core/BaseController'
import { watchPlace } from '../../core/pages/navigator'
import { refuse } from '../../core/pages/toast'
import type { BaseResponse } from '../../core/requests/BaseResponse'
import type { PayOrderEntity } from '../../records/orders'
import type { PayEntity } from '../../records/pending'
import { AliTools } from '../AliTools'
import { WechatTools } from '../WechatTools'
import { awaitedPayments, PaymentSettled } from './AwaitedPayments'
import type { Place } from './places'

/** As the back end counts them. */
export const paymentApps = { wechat: 1, alipay: 2 }
const isKnown = (paymentApp: number) => Object.values(paymentApps).includes(paymentApp)

interface PaymentOptions {
  /** What is paid for on this page. */
  order: () => string
  /** The back end says that it is paid. */
  onPaid: () => void
}

/** The way of a payment on one page: data from the back end, over to the payment app, and on once the back end has said yes. */
export class Payment {
  constructor(
    controller: BaseController<any>,
    private readonly place: Place,
    private readonly options: PaymentOptions,
  ) {
    const isOurs = (settled: { place: string; order: string }) => settled.place === place.name && settled.order === options.order()
    controller.untilClosed(PaymentSettled.on((settled) => settled.isPaid && isOurs(settled) && options.onPaid()))
  }

  /** It was handed over, and the back end has not decided yet: no second payment is offered. */
  get isAwaited() {
    return awaitedPayments.find(this.place.name, this.options.order()) !== undefined
  }

  /** `request` gets what the payment app wants to know. Whoever leaves meanwhile does not pay. */
  async pay(paymentApp: number, request: () => Promise<BaseResponse<PayOrderEntity | PayEntity>>): Promise<void> {
    if (!isKnown(paymentApp)) return void refuse('暂不支持该支付方式')
    const order = this.options.order()
    if (!awaitedPayments.isFree(this.place.name, order)) return
    const isStillHere = watchPlace()
    const { succeeded, result, dataString } = await request()
    if (!succeeded || !isStillHere()) return
    const { orderNo: number, orderStr } = result && 'orderNo' in result ? result : { orderNo: null, orderStr: dataString }
    if (paymentApp === paymentApps.alipay ? !orderStr : !result) return void refuse('支付失败')
    const payment = awaitedPayments.add({ place: this.place.name, order, number })
    // The user may be long in the payment app, or never come back to this page.
    void handOver(paymentApp, orderStr, result).then((saidPaid) => awaitedPayments.hear(payment, saidPaid))
  }
}

/** Answers whether the payment app says that it is paid. */
const handOver = (paymentApp: number, forAlipay: string | null, forWechat: PayEntity | null): Promise<boolean> =>
  paymentApp === paymentApps.alipay ? AliTools.pay(forAlipay) : WechatTools.wechatPay(forWechat)
