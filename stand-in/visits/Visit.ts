import dayjs from 'dayjs'
import type { Customer, People, User } from '../people'
import { formatTime } from '../shared/times'

/** Stages of a visit, with their number and label in lists. */
export const stages = {
  waiting: { statusAs: '0', statusStr: '待分配' },
  visiting: { statusAs: '2', statusStr: '外访中' },
  rejected: { statusAs: '1', statusStr: '已驳回' },
  ended: { statusAs: '3', statusStr: '外访结束' },
  signed: { statusAs: '3', statusStr: '成功签约' },
}

/** A salesperson's request to visit a customer, and its result. */
export interface Visit {
  id: number
  customer: Customer
  requester: User
  /** Visits the customer. null until the visit is assigned. */
  manager: User | null
  followPer: string
  stage: keyof typeof stages
  startTime: string
  city: string
  address: string
  bidPeice: number
  intentionLevel: string
  userIssue: string
  /** Remark of the user who rejected or ended the visit. */
  opinion: string
  files: { fileName: string; fileUrl: string }[]
  createTime: string
}

export const isOpen = ({ stage }: Visit) => stage === 'waiting' || stage === 'visiting'

const opinions = ['客户临时出差，改约下月', '已当面沟通，客户需要再比较', '地址有误，请核实后重新申请']

export const managersAmong = ({ users }: People) =>
  users.filter(({ roles, permissions }) => permissions.includes('sale_workbench') && !roles.includes('sale'))

/** Creates an open visit for each customer who awaits one, and a closed visit for those with a deal or the status "invalid". */
export function createExampleVisits(people: People): Visit[] {
  const managers = managersAmong(people)
  const visitedCustomers = people.customers.filter(({ ownerId, status }) => ownerId !== null && status !== '1')
  const visits = visitedCustomers.map((customer, index): Visit => {
    const { status, ownerId, city, address, intentionLevel, userIssue } = customer
    const isUpcoming = status === '2'
    const stage = isUpcoming ? (index % 2 ? 'visiting' : 'waiting') : status === '3' ? 'signed' : index % 3 ? 'ended' : 'rejected'
    const isAssigned = stage !== 'waiting' && stage !== 'rejected'
    const day = isUpcoming ? dayjs().add(1 + (index % 5), 'day') : dayjs(customer.createTime).add(2, 'day')
    return {
      id: 8001 + index,
      customer,
      requester: people.userWith(ownerId)!,
      manager: isAssigned ? managers[index % managers.length]! : null,
      followPer: isAssigned && index % 3 ? people.team.clerk.nickname : '',
      stage,
      startTime: formatTime(day.hour(9 + (index % 8)).startOf('hour')),
      city,
      address,
      bidPeice: 3000 + (index % 7) * 1400,
      intentionLevel,
      userIssue,
      opinion: stage === 'ended' || stage === 'rejected' ? opinions[index % opinions.length]! : '',
      files: [],
      createTime: formatTime(day.subtract(isUpcoming ? 6 : 1, 'day')),
    }
  })
  return visits.sort((a, b) => b.createTime.localeCompare(a.createTime))
}
