import { util } from '../../app/platform/util'
import type { Rule } from '../shared/refusals'
import { timeText } from '../shared/times'

/** As the app names the two: "paymentType", "payType" and the like. */
export const paymentApps = { wechat: 1, alipay: 2 }
export const paymentRule: Rule = ['请选择支付方式', Object.values(paymentApps)]

/** The ways to pay, as orders offer them. */
export const paymentTypes = [
  { name: '微信支付', value: paymentApps.wechat, enable: true },
  { name: '支付宝', value: paymentApps.alipay, enable: true },
]

/** What WeChat and Alipay know of: payments that were asked for, and tell the back end of once the money has come. */
export class Payments {
  private readonly awaited = new Map<string, () => void>()
  private count = 0

  /** What the app hands over to the payment app: a record for WeChat, a text for Alipay. `onPaid` runs once. */
  request(paymentApp: number, yuan: number, onPaid: () => void) {
    const id = util.uuidV4()
    this.awaited.set(id, onPaid)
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

  /** The same in one record, with the number under which the back end is asked how this payment has ended. */
  start(paymentApp: number, yuan: number, onPaid: () => void) {
    const handedOver = this.request(paymentApp, yuan, onPaid)
    const orderNo = `P${timeText().replace(/\D/g, '')}${String(++this.count).padStart(3, '0')}`
    return { orderNo, ...(typeof handedOver === 'string' ? { orderStr: handedOver } : handedOver) }
  }

  settle({ prepayId, orderStr }: { prepayId?: string; orderStr?: string }) {
    const id = prepayId ?? new URLSearchParams(orderStr).get('out_trade_no') ?? ''
    this.awaited.get(id)?.()
    this.awaited.delete(id)
  }
}
