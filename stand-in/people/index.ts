import { Company } from './company'
import { createCustomers } from './customers'
import { createGroups, type Group } from './groups'
import { createTeam } from './users'

export type { Colleague, CompanyDepartment } from './company'
export type { Customer } from './customers'
export { type Group, isServiceGroup, serviceGroupFor } from './groups'
export { currentMembership, isInUse, type Membership, membershipFrom } from './memberships'
export { personName } from './names'
export { isSubordinateOf, type User, userDetailsOf } from './users'

/** Creates the example people of one back end. Only their times differ from start to start. */
export function createPeople(customerCount = 120) {
  const team = createTeam()
  const users = Object.values(team)
  const customers = createCustomers(team, customerCount)
  const groups = createGroups(team, customers)
  let company: Company | undefined
  return {
    team,
    /** All employees without a login. Created on first use, because there are thousands. */
    get company() {
      company ??= new Company()
      return company
    },
    users,
    customers,
    groups,
    /** Also finds users who have closed their account. */
    userWith: (id: string | null) => Object.values(team).find(({ userId }) => userId === id),
    customerOf: ({ customerId }: Group) => customers.find(({ id }) => id === customerId),
  }
}

export type People = ReturnType<typeof createPeople>
