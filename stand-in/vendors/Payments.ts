import { util } from '../../app/platform/util'
import type { Rule } from '../shared/refusals'
import { formatTime } from '../shared/times'

/** The app's codes for payment apps, as in "paymentType" and "withdrawType". */
export const paymentApps = { wechat: 1, alipay: 2 }
export const paymentRule: Rule = ['请选择支付方式', Object.values(paymentApps)]

/** Payment methods, as orders offer them. */
export const paymentTypes = [
  { name: '微信支付', value: paymentApps.wechat, enable: true },
  { name: '支付宝', value: paymentApps.alipay, enable: true },
]

/** Stands in for the payment services of WeChat and Alipay, which notify the back end when a payment is made. */
export class Payments {
  private readonly pending = new Map<string, () => void>()
  private orderCount = 0

  /** Returns what the app passes to the payment app: an object for WeChat, a text for Alipay. `onPaid` runs at most once. */
  request(paymentApp: number, yuan: number, onPaid: () => void) {
    const id = util.uuidV4()
    this.pending.set(id, onPaid)
    if (paymentApp === paymentApps.alipay) return `out_trade_no=${id}&total_amount=${yuan.toFixed(2)}`
    return {
      appId: 'wx-stand-in',
      partnerId: '1900000109',
      prepayId: id,
      packageValue: 'Sign=WXPay',
      nonceStr: id.slice(0, 8),
      timeStamp: String(Math.floor(Date.now() / 1000)),
      sign: 'stand-in',
    }
  }

  /** Like `request`, but always returns an object. Its `orderNo` is the number with which the app requests the result. */
  start(paymentApp: number, yuan: number, onPaid: () => void) {
    const paymentRequest = this.request(paymentApp, yuan, onPaid)
    const orderNo = `P${formatTime().replace(/\D/g, '')}${String(++this.orderCount).padStart(3, '0')}`
    return { orderNo, ...(typeof paymentRequest === 'string' ? { orderStr: paymentRequest } : paymentRequest) }
  }

  settle({ prepayId, orderStr }: { prepayId?: string; orderStr?: string }) {
    const id = prepayId ?? new URLSearchParams(orderStr).get('out_trade_no') ?? ''
    this.pending.get(id)?.()
    this.pending.delete(id)
  }
}
