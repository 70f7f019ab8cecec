import type { Department, People, User } from '../people'

/** A department or a person, as the address book writes them. */
export interface Entry {
  isOrg: boolean
  orgId?: number
  orgName?: string
  userId?: number
  userImNo?: string
  nickName?: string
  phonenumber?: string
  avatar?: string
  children?: Entry[]
}

const person = (about: Pick<User, 'imUserId' | 'nickname' | 'mobile'> & { userId: unknown; avatar?: string }): Entry => ({
  isOrg: false,
  userId: Number(about.userId),
  userImNo: about.imUserId,
  nickName: about.nickname,
  phonenumber: about.mobile,
  avatar: about.avatar,
})

/** The address book of the whole company: whoever can log in works in one of its teams, their customers stand below. */
export function organisationOf({ team, users, customers, company }: People): Entry[] {
  const { seller, agent, director, lawyer, clerk } = team
  /** A lawyer who supports a second team stands in both. */
  const places = new Map([
    ['总经办', director],
    ['销售一部', seller],
    ['渠道部', agent],
    ['律师一组', lawyer],
    ['合同审核组', lawyer],
    ['在线客服组', clerk],
  ])
  let nextOrgId = 100
  const department = (orgName: string, children: Entry[]): Entry => {
    const user = places.get(orgName)
    places.delete(orgName) // the first team of this name is theirs
    return { isOrg: true, orgId: nextOrgId++, orgName, children: user && users.includes(user) ? [person(user), ...children] : children }
  }
  const entryOf = ({ name, staff, parts }: Department): Entry => department(name, [...staff.map(person), ...parts.map(entryOf)])
  return [
    department('总经办', []),
    ...company.departments.map(entryOf),
    department(
      '外部联系人',
      customers.map(({ id, name, ...customer }) => person({ ...customer, userId: id, nickname: name })),
    ),
    department('筹建中的海外事业部', []),
  ]
}

/** Everybody in it, once. */
export function peopleIn(entries: Entry[]): Entry[] {
  const found = new Map<number, Entry>()
  const look = (entry: Entry) => {
    if (!entry.isOrg) found.set(entry.userId!, entry)
    entry.children?.forEach(look)
  }
  entries.forEach(look)
  return [...found.values()]
}
