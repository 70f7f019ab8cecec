import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { states } from '../../../ui/states/states'

/** The statuses of orders, as the back end numbers them. */
export const statuses = { open: 0, underWay: 1, done: 2, beingRevoked: 3, revoked: 4, failed: 5 }

const orderStates = states({
  [statuses.open]: { name: '应征中', tone: 'active' },
  [statuses.underWay]: { name: '进行中', tone: 'active' },
  [statuses.done]: { name: '已完成', tone: 'done' },
  [statuses.beingRevoked]: { name: '撤销中', tone: 'active' },
  [statuses.revoked]: { name: '已撤销', tone: 'active' },
})

/** With any other status, the order has failed. */
export const orderState = (status: number | null) => orderStates.of(status) ?? { name: '已失败', tone: 'active' as const }

/** Whether the order is completed, revoked or being revoked. */
export const isClosed = (status: number | null) => closed.includes(status ?? -1)
const closed = [statuses.done, statuses.beingRevoked, statuses.revoked]

/** Whether a refund was requested and is under review. */
export const isBeingRefunded = ({ refundStatus }: Partial<OrderDetailBillEntity>) => refundStatus === 1
