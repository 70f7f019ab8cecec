import type { CompanyDepartment, People, User } from '../people'

/** A department or a person in the address book. */
export interface OrganisationEntry {
  isOrg: boolean
  orgId?: number
  orgName?: string
  userId?: number
  userImNo?: string
  nickName?: string
  phonenumber?: string
  avatar?: string
  children?: OrganisationEntry[]
}

const createPersonEntry = (
  user: Pick<User, 'imUserId' | 'nickname' | 'mobile'> & { userId: unknown; avatar?: string },
): OrganisationEntry => ({
  isOrg: false,
  userId: Number(user.userId),
  userImNo: user.imUserId,
  nickName: user.nickname,
  phonenumber: user.mobile,
  avatar: user.avatar,
})

/** Returns the company's address book: employees and users in their teams, and customers as external contacts. */
export function organisationOf({ team, users, customers, company }: People): OrganisationEntry[] {
  const { seller, agent, director, lawyer, clerk } = team
  /** The users by the name of their team. The lawyer is in two teams. */
  const usersByTeam = new Map([
    ['总经办', director],
    ['销售一部', seller],
    ['渠道部', agent],
    ['律师一组', lawyer],
    ['合同审核组', lawyer],
    ['在线客服组', clerk],
  ])
  let nextOrgId = 100
  const createDepartmentEntry = (orgName: string, children: OrganisationEntry[]): OrganisationEntry => {
    const user = usersByTeam.get(orgName)
    usersByTeam.delete(orgName) // several teams have the same name, and the user belongs to the first
    return {
      isOrg: true,
      orgId: nextOrgId++,
      orgName,
      children: user && users.includes(user) ? [createPersonEntry(user), ...children] : children,
    }
  }
  const entryOf = ({ name, staff, parts }: CompanyDepartment): OrganisationEntry =>
    createDepartmentEntry(name, [...staff.map(createPersonEntry), ...parts.map(entryOf)])
  return [
    createDepartmentEntry('总经办', []),
    ...company.departments.map(entryOf),
    createDepartmentEntry(
      '外部联系人',
      customers.map(({ id, name, ...customer }) => createPersonEntry({ ...customer, userId: id, nickname: name })),
    ),
    createDepartmentEntry('筹建中的海外事业部', []),
  ]
}

/** Returns each person once. */
export function peopleIn(entries: OrganisationEntry[]): OrganisationEntry[] {
  const people = new Map<number, OrganisationEntry>()
  const collect = (entry: OrganisationEntry) => {
    if (!entry.isOrg) people.set(entry.userId!, entry)
    entry.children?.forEach(collect)
  }
  entries.forEach(collect)
  return [...people.values()]
}
