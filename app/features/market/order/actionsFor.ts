import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { isBeingRefunded, isClosed, statuses } from '../shared/orderState'

type Order = Pick<OrderDetailBillEntity, 'isSelf' | 'hasRecruited' | 'orderStatus'> & Partial<Pick<OrderDetailBillEntity, 'refundStatus'>>
export type OrderAction = 'offer' | 'takeBackOffer' | 'revoke' | 'keep' | 'complete' | 'refund' | 'complain'

const ofPublisher: Record<number, OrderAction[]> = {
  [statuses.open]: ['revoke'],
  [statuses.underWay]: ['complete', 'refund'],
  [statuses.done]: ['complain'],
  [statuses.beingRevoked]: ['keep'],
}

/**
 * The actions for an order, beginning with the primary one. While the marketplace is closed, an open order keeps the button for
 * offers, because `ensureCanOffer` explains what to do.
 */
export function actionsFor(order: Order, isMarketOpen: boolean): OrderAction[] {
  const { isSelf, hasRecruited, orderStatus } = order
  const offering: OrderAction[] = [hasRecruited ? 'takeBackOffer' : 'offer']
  if (isSelf && orderStatus === statuses.done) return ['complain']
  if (!isMarketOpen) return orderStatus === statuses.open ? offering : []
  if (isSelf) return (ofPublisher[orderStatus ?? -1] ?? []).filter((action) => action !== 'refund' || !isBeingRefunded(order))
  return isClosed(orderStatus) ? [] : offering
}
