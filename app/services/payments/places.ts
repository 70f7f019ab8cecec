import type { BaseResponse } from '../../core/requests/BaseResponse'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { any } from '../../records/mapping'

/** Whether the back end says that something is paid: null when it refuses to tell, undefined when it can't be asked. */
type Verdict = boolean | null | undefined

/** A part of the app that takes money. */
export interface Place {
  name: 'market' | 'shop' | 'studio'
  /** Asks by the payment's number, or else the order's. */
  isPaid(number: string): Promise<Verdict>
}

const verdictIn = ({ succeeded, dataBool, isLost }: BaseResponse<unknown>): Verdict =>
  succeeded ? dataBool === true : isLost ? undefined : null

const orderPaid = 2

export const marketPayments: Place = {
  name: 'market',
  async isPaid(id) {
    return verdictIn(await QLYNetwork.request(any, '/appapi/lawMarketOrder/getPaymentResult', { queryParams: { id } }))
  },
}

export const shopPayments: Place = {
  name: 'shop',
  async isPaid(orderNo) {
    const { body, isLost } = await QLYNetwork.request(any, `/appapi/mallUser/order/${encodeURIComponent(orderNo)}`)
    const { payStatus } = (body as { data?: { payStatus?: unknown } } | null)?.data ?? {}
    if (payStatus != null) return Number(payStatus) === orderPaid
    return isLost ? undefined : null
  },
}

export const studioPayments: Place = {
  name: 'studio',
  async isPaid(orderNo) {
    const path = `/appapi/humanUserOrder/paymentResult/${encodeURIComponent(orderNo)}`
    return verdictIn(await QLYNetwork.request(any, path, { method: 'post' }))
  },
}

export const places = [marketPayments, shopPayments, studioPayments]
