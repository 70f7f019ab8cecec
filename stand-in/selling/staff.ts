import { type Colleague, isSubordinateOf, type People, type User } from '../people'
import { cyclicEntry } from '../shared/cyclicEntry'
import { managersAmong } from '../visits/Visit'

const toPerson = ({ userId, nickname, mobile }: User | Colleague) => ({ userId: Number(userId), nickName: nickname, phonenumber: mobile })

/** Returns the people for whom a user may submit sales, the user first. */
export const salespeopleUnder = (user: User, { users }: People) =>
  [user, ...users.filter((colleague) => isSubordinateOf(colleague, user))].map(toPerson)

export const outboundManagers = (people: People) => managersAmong(people).map(toPerson)

/** Returns the superiors who share in a salesperson's direct sales. `staffLevel` is 4 for the supervisor, 3 for the director. */
export function superiorsOf(salespersonId: number, { company }: People) {
  const leaders = company.staffOf('销售二部')
  const [supervisor, director] = [cyclicEntry(leaders.slice(0, 3), salespersonId), cyclicEntry(leaders.slice(3, 5), salespersonId)]
  return [
    { nickName: supervisor.nickname, staffId: supervisor.userId, staffLevel: 4 },
    { nickName: director.nickname, staffId: director.userId, staffLevel: 3 },
  ]
}
