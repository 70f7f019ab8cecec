import type { OrderDetailBillEntity } from '../../../records/marketOrders'

type Order = Pick<OrderDetailBillEntity, 'isSelf' | 'hasRecruited' | 'orderStatus'>
export type OrderAction = 'offer' | 'takeBackOffer' | 'revoke' | 'keep' | 'complete' | 'refund' | 'complain'

const ofPublisher: Record<number, OrderAction[]> = { 0: ['revoke'], 1: ['complete', 'refund'], 2: ['complain'], 3: ['keep'] }
const closedToOthers = [2, 3, 4]

/** What somebody can do about an order, the suggested first. While the marketplace is closed, offers go through the gate that says so. */
export function actionsFor({ isSelf, hasRecruited, orderStatus }: Order, isMarketOpen: boolean): OrderAction[] {
  const offering: OrderAction[] = [hasRecruited ? 'takeBackOffer' : 'offer']
  if (isSelf && orderStatus === 2) return ['complain']
  if (!isMarketOpen) return orderStatus === 0 ? offering : []
  if (isSelf) return ofPublisher[orderStatus ?? -1] ?? []
  return closedToOthers.includes(orderStatus ?? -1) ? [] : offering
}
