import type { BaseResponse } from '../../core/requests/BaseResponse'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { any } from '../../records/mapping'

/** Whether the back end reports a payment as paid. Null if it refuses the request, undefined if it can't be reached. */
type Verdict = boolean | null | undefined

/** A part of the app that accepts payments. */
export interface PaymentArea {
  name: 'market' | 'shop' | 'studio'
  /** `number` is that of the payment or, if it has none, of the order. */
  isPaid(number: string): Promise<Verdict>
}

const verdictIn = ({ succeeded, dataBool, isLost }: BaseResponse<unknown>): Verdict =>
  succeeded ? dataBool === true : isLost ? undefined : null

const orderPaid = 2

export const marketPayments: PaymentArea = {
  name: 'market',
  async isPaid(id) {
    return verdictIn(await QLYNetwork.request(any, '/appapi/lawMarketOrder/getPaymentResult', { queryParams: { id } }))
  },
}

export const shopPayments: PaymentArea = {
  name: 'shop',
  async isPaid(orderNo) {
    const { body, isLost } = await QLYNetwork.request(any, `/appapi/mallUser/order/${encodeURIComponent(orderNo)}`)
    const { payStatus } = (body as { data?: { payStatus?: unknown } } | null)?.data ?? {}
    if (payStatus != null) return Number(payStatus) === orderPaid
    return isLost ? undefined : null
  },
}

export const studioPayments: PaymentArea = {
  name: 'studio',
  async isPaid(orderNo) {
    const path = `/appapi/humanUserOrder/paymentResult/${encodeURIComponent(orderNo)}`
    return verdictIn(await QLYNetwork.request(any, path, { method: 'post' }))
  },
}

export const paymentAreas = [marketPayments, shopPayments, studioPayments]
