import { createExampleWorkOrders, type WorkOrder } from '../../legalWork/exampleWorkOrders'
import { type Customer, currentMembership, type Group, type Membership, type People } from '../../people'

/** A payment that was requested in a group. */
export interface RequestedPayment {
  orderSn: string
  yuan: number
  content: string
  isPaid: boolean
}

/** The records that the cards in a service group's chat refer to. */
export interface ServiceCase {
  group: Group
  membership: Membership
  paid: RequestedPayment
  open: RequestedPayment
  workOrder: WorkOrder
}

const maxCases = 3

/** Returns example cases for the first `maxCases` service groups that have a delivered work order. */
export function createExampleServiceCases(people: People): ServiceCase[] {
  const delivered = createExampleWorkOrders(people).filter(({ finishTime }) => finishTime)
  return people.groups
    .filter(({ kind }) => kind === 'service')
    .flatMap((group) => {
      const workOrder = delivered.find(({ groupId }) => groupId === group.groupId)
      return workOrder ? { group, workOrder, membership: currentMembership(people.customerOf(group)!)! } : []
    })
    .slice(0, maxCases)
    .map((serviceCase, index) => ({
      ...serviceCase,
      paid: { orderSn: `GP${202605180031 + index}`, yuan: serviceCase.membership.amount, content: '年度法律顾问服务', isPaid: true },
      open: { orderSn: `GP${202606020017 + index}`, yuan: 1200, content: '二审代理前期评估', isPaid: false },
    }))
}

/** The fourth customer of each user. Their chats are about an order in the shop. */
export const shopCustomers = ({ users, customers }: People) =>
  users.flatMap(({ userId }) => customers.filter(({ ownerId }) => ownerId === userId).slice(3, 4))
export const shopOrderOf = ({ id }: Customer) => `SC2026060200${id}`
