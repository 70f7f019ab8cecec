import type { BaseResponse } from '../../core/requests/BaseResponse'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { any } from '../../records/mapping'

/** Whether the back end reports a payment as paid, or why it does not say: it has refused the request, or can't be reached. */
type Verdict = 'paid' | 'unpaid' | 'refused' | 'unreachable'

/** A part of the app that accepts payments. */
export interface PaymentArea {
  name: 'market' | 'shop' | 'studio'
  /** `number` is that of the payment or, if it has none, of the order. */
  check(number: string): Promise<Verdict>
}

function readVerdict({ succeeded, dataBool, isLost }: BaseResponse<unknown>): Verdict {
  if (succeeded) return dataBool ? 'paid' : 'unpaid'
  return isLost ? 'unreachable' : 'refused'
}

const paidStatus = 2

export const marketPayments: PaymentArea = {
  name: 'market',
  async check(id) {
    return readVerdict(await QLYNetwork.request(any, '/appapi/lawMarketOrder/getPaymentResult', { queryParams: { id } }))
  },
}

export const shopPayments: PaymentArea = {
  name: 'shop',
  async check(orderNo) {
    const { body, isLost } = await QLYNetwork.request(any, `/appapi/mallUser/order/${encodeURIComponent(orderNo)}`)
    const { payStatus } = (body as { data?: { payStatus?: unknown } } | null)?.data ?? {}
    if (payStatus != null) return Number(payStatus) === paidStatus ? 'paid' : 'unpaid'
    return isLost ? 'unreachable' : 'refused'
  },
}

export const studioPayments: PaymentArea = {
  name: 'studio',
  async check(orderNo) {
    const path = `/appapi/humanUserOrder/paymentResult/${encodeURIComponent(orderNo)}`
    return readVerdict(await QLYNetwork.request(any, path, { method: 'post' }))
  },
}

export const paymentAreas = [marketPayments, shopPayments, studioPayments]
