import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { defineStates } from '../../../ui/states/defineStates'

/** The statuses of orders, as the back end numbers them. */
export const marketOrderStatuses = { open: 0, underWay: 1, done: 2, beingRevoked: 3, revoked: 4, failed: 5 }

const orderStates = defineStates({
  [marketOrderStatuses.open]: { name: '应征中', tone: 'active' },
  [marketOrderStatuses.underWay]: { name: '进行中', tone: 'active' },
  [marketOrderStatuses.done]: { name: '已完成', tone: 'done' },
  [marketOrderStatuses.beingRevoked]: { name: '撤销中', tone: 'active' },
  [marketOrderStatuses.revoked]: { name: '已撤销', tone: 'active' },
})

/** An order has failed if its status is not in `orderStates`. */
export const marketOrderState = (status: number | null) => orderStates.of(status) ?? { name: '已失败', tone: 'active' as const }

/** Whether the order is completed, revoked or being revoked. */
export const isClosedOrder = (status: number | null) => closedStatuses.includes(status ?? -1)
const closedStatuses = [marketOrderStatuses.done, marketOrderStatuses.beingRevoked, marketOrderStatuses.revoked]

/** Whether a refund was requested and is under review. */
export const isBeingRefunded = ({ refundStatus }: Partial<OrderDetailBillEntity>) => refundStatus === 1
