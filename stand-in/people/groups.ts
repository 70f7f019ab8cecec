import type { Customer } from './customers'
import { isInUse } from './memberships'
import type { Team } from './users'

export interface Group {
  groupId: string
  name: string
  /** A group is "service" while its customer has a membership, and then "expired". */
  kind: 'consultation' | 'internal' | 'service' | 'expired'
  /** Missing in internal groups. */
  customerId?: number
  createTime: string
  /** Chat account ids. The first is the owner. */
  memberIds: string[]
  adminIds?: string[]
  /** Only the owner and administrators may write. */
  isAllMuted?: boolean
  mutedIds?: string[]
  /** Accounts that have asked to join. */
  applicantIds?: string[]
  /** Visible only to service staff. */
  remark?: string
}

export const isServiceGroup = ({ kind }: Group) => kind === 'service' || kind === 'expired'

const accountsOf = (...people: { imUserId: string }[]) => [...new Set(people.map(({ imUserId }) => imUserId))]

/** Creates the group of a paying customer, with customer service, the salesperson and a lawyer. */
export const serviceGroupFor = (team: Team, customer: Customer, groupId: string): Group => ({
  groupId,
  name: `${customer.company || customer.name}服务群`,
  kind: customer.memberships.some(isInUse) ? 'service' : 'expired',
  createTime: customer.memberships[0]!.createTime,
  customerId: customer.id,
  memberIds: accountsOf(team.clerk, Object.values(team).find(({ userId }) => userId === customer.ownerId)!, team.lawyer, customer),
})

export function createGroups(team: Team, customers: Customer[]): Group[] {
  const { seller, agent, director, lawyer, clerk } = team
  const [firstCustomer, secondCustomer] = customers as [Customer, Customer]
  const createConsultation = (groupId: string, customer: Customer, salesperson: Team['seller']): Group => ({
    groupId,
    name: `${customer.company}法律咨询群`,
    kind: 'consultation',
    createTime: customer.createTime,
    customerId: customer.id,
    memberIds: accountsOf(clerk, salesperson, lawyer, customer),
  })
  return [
    {
      ...createConsultation('g2001', firstCustomer, seller),
      adminIds: accountsOf(lawyer),
      applicantIds: accountsOf(...customers.slice(6, 7)),
    },
    createConsultation('g2002', secondCustomer, agent),
    {
      groupId: 'g2003',
      name: '华东战区工作群',
      kind: 'internal',
      createTime: director.createTime,
      memberIds: accountsOf(director, seller, agent, lawyer, clerk),
      adminIds: accountsOf(clerk),
    },
    ...customers
      .filter(({ memberships }) => memberships.some(({ startDate }) => startDate))
      .map((customer, index) => serviceGroupFor(team, customer, `g${3001 + index}`)),
    {
      groupId: 'g2004',
      name: '合同审核协作群',
      kind: 'internal',
      createTime: lawyer.createTime,
      memberIds: accountsOf(lawyer, director, clerk),
      adminIds: accountsOf(director),
      mutedIds: accountsOf(clerk),
      applicantIds: accountsOf(seller, agent),
    },
    {
      groupId: 'g2005',
      name: '制度与通知',
      kind: 'internal',
      createTime: clerk.createTime,
      memberIds: accountsOf(clerk, seller, agent, director, lawyer),
      isAllMuted: true,
    },
  ]
}
