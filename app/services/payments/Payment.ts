import type { BaseController } from '../../core/BaseController'
import { createTopRouteCheck } from '../../core/pages/navigator'
import { showErrorToast } from '../../core/pages/toast'
import type { BaseResponse } from '../../core/requests/BaseResponse'
import type { PayOrderEntity } from '../../records/orders'
import type { PayEntity } from '../../records/pending'
import { AliTools } from '../AliTools'
import { WechatTools } from '../WechatTools'
import { awaitedPayments, PaymentSettled } from './AwaitedPayments'
import type { PaymentArea } from './paymentAreas'

/** The numbers of payment apps in the back end. */
export const paymentApps = { wechat: 1, alipay: 2 }
const isSupported = (paymentApp: number) => Object.values(paymentApps).includes(paymentApp)

interface PaymentOptions {
  /** Returns the number of the order that the page pays for. */
  order: () => string
  /** Called when the back end has confirmed the payment. */
  onPaid: () => void
}

/** The payment on a page: loads its data from the back end, opens the payment app, and waits for the back end to confirm. */
export class Payment {
  constructor(
    controller: BaseController<any>,
    private readonly paymentArea: PaymentArea,
    private readonly options: PaymentOptions,
  ) {
    const isForThisOrder = (settledPayment: { area: string; order: string }) =>
      settledPayment.area === paymentArea.name && settledPayment.order === options.order()
    controller.addCleanup(
      PaymentSettled.on((settledPayment) => settledPayment.isPaid && isForThisOrder(settledPayment) && options.onPaid()),
    )
  }

  /** Whether a payment was passed to a payment app, and the back end has not decided yet. The page must not offer another one. */
  get isAwaited() {
    return awaitedPayments.find(this.paymentArea.name, this.options.order()) !== undefined
  }

  /** `request` loads the data for the payment app, which does not open if the user has left the page by then. */
  async pay(paymentApp: number, request: () => Promise<BaseResponse<PayOrderEntity | PayEntity>>): Promise<void> {
    if (!isSupported(paymentApp)) return void showErrorToast('暂不支持该支付方式')
    const orderNumber = this.options.order()
    if (!awaitedPayments.canPayOrChange(this.paymentArea.name, orderNumber)) return
    const isOnTop = createTopRouteCheck()
    const { succeeded, result, dataString } = await request()
    if (!succeeded || !isOnTop()) return
    const { orderNo: paymentNumber, orderStr } = result && 'orderNo' in result ? result : { orderNo: null, orderStr: dataString }
    if (paymentApp === paymentApps.alipay ? !orderStr : !result) return void showErrorToast('支付失败')
    const payment = awaitedPayments.add({ area: this.paymentArea.name, order: orderNumber, number: paymentNumber })
    // Not awaited, because the user may stay in the payment app for long, or never return to this page.
    void openPaymentApp(paymentApp, orderStr, result).then((isPaid) => awaitedPayments.applyReport(payment, isPaid ? 'paid' : 'unpaid'))
  }
}

/** Opens the payment app. Resolves to whether it reports the order as paid. */
const openPaymentApp = (paymentApp: number, forAlipay: string | null, forWechat: PayEntity | null): Promise<boolean> =>
  paymentApp === paymentApps.alipay ? AliTools.pay(forAlipay) : WechatTools.wechatPay(forWechat)
