import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { isBeingRefunded, isClosedOrder, marketOrderStatuses } from '../shared/marketOrderState'

type Order = Pick<OrderDetailBillEntity, 'isSelf' | 'hasRecruited' | 'orderStatus'> & Partial<Pick<OrderDetailBillEntity, 'refundStatus'>>
export type MarketOrderAction = 'offer' | 'takeBackOffer' | 'revoke' | 'keep' | 'complete' | 'refund' | 'complain'

const publisherActions: Record<number, MarketOrderAction[]> = {
  [marketOrderStatuses.open]: ['revoke'],
  [marketOrderStatuses.underWay]: ['complete', 'refund'],
  [marketOrderStatuses.done]: ['complain'],
  [marketOrderStatuses.beingRevoked]: ['keep'],
}

/**
 * The actions for an order, beginning with the primary one. While the marketplace is closed, an open order keeps the button for
 * offers, because `ensureCanOffer` checks after the tap whether the user may make an offer.
 */
export function actionsFor(order: Order, isMarketOpen: boolean): MarketOrderAction[] {
  const { isSelf, hasRecruited, orderStatus } = order
  const offerActions: MarketOrderAction[] = [hasRecruited ? 'takeBackOffer' : 'offer']
  if (isSelf && orderStatus === marketOrderStatuses.done) return ['complain']
  if (!isMarketOpen) return orderStatus === marketOrderStatuses.open ? offerActions : []
  if (isSelf) return (publisherActions[orderStatus ?? -1] ?? []).filter((action) => action !== 'refund' || !isBeingRefunded(order))
  return isClosedOrder(orderStatus) ? [] : offerActions
}
