import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { any } from '../../records/mapping'

/** A part of the app that takes money. */
export interface Place {
  name: 'market' | 'shop' | 'studio'
  /** Whether the back end says that it is paid, by the payment's number or else the order's; null when it could not tell. */
  isPaid(number: string): Promise<boolean | null>
}

const orderPaid = 2

export const marketPayments: Place = {
  name: 'market',
  async isPaid(id) {
    const { succeeded, dataBool } = await QLYNetwork.request(any, '/appapi/lawMarketOrder/getPaymentResult', { queryParams: { id } })
    return succeeded ? dataBool === true : null
  },
}

export const shopPayments: Place = {
  name: 'shop',
  async isPaid(orderNo) {
    const { body } = await QLYNetwork.request(any, `/appapi/mallUser/order/${encodeURIComponent(orderNo)}`)
    const { payStatus } = (body as { data?: { payStatus?: unknown } } | null)?.data ?? {}
    return payStatus == null ? null : Number(payStatus) === orderPaid
  },
}

export const studioPayments: Place = {
  name: 'studio',
  async isPaid(orderNo) {
    const path = `/appapi/humanUserOrder/paymentResult/${encodeURIComponent(orderNo)}`
    const { succeeded, dataBool } = await QLYNetwork.request(any, path, { method: 'post' })
    return succeeded ? dataBool === true : null
  },
}

export const places = [marketPayments, shopPayments, studioPayments]
