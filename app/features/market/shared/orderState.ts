import type { OrderDetailBillEntity } from '../../../records/marketOrders'
import { states } from '../../../ui/states/states'

/** Where an order stands, as the back end counts it. */
export const statuses = { open: 0, underWay: 1, done: 2, beingRevoked: 3, revoked: 4, failed: 5 }

const orderStates = states({
  [statuses.open]: { name: '应征中', tone: 'active' },
  [statuses.underWay]: { name: '进行中', tone: 'active' },
  [statuses.done]: { name: '已完成', tone: 'done' },
  [statuses.beingRevoked]: { name: '撤销中', tone: 'active' },
  [statuses.revoked]: { name: '已撤销', tone: 'active' },
})

/** What is none of these has failed. */
export const orderState = (status: number | null) => orderStates.of(status) ?? { name: '已失败', tone: 'active' as const }

/** Nobody is looked for any more, and nobody is at work. */
export const isClosed = (status: number | null) => closed.includes(status ?? -1)
const closed = [statuses.done, statuses.beingRevoked, statuses.revoked]

/** The platform looks into it. */
export const isBeingRefunded = ({ refundStatus }: Partial<OrderDetailBillEntity>) => refundStatus === 1
