import { type People, personName, type User } from '../people'
import { managersAmong } from '../visits/Visit'

interface Person {
  userId: number
  nickName: string
  phonenumber: string
}

const people = (firstId: number, firstName: number, count: number) =>
  Array.from(
    { length: count },
    (_, index): Person => ({
      userId: firstId + index,
      nickName: personName(firstName + index),
      phonenumber: `137${String(20_000_000 + (firstId + index) * 131).slice(0, 8)}`,
    }),
  )

const others = people(3201, 400, 9)
const supervisors = people(3301, 420, 3)
const directors = people(3311, 430, 2)

const asPerson = ({ userId, nickname, mobile }: User): Person => ({ userId: Number(userId), nickName: nickname, phonenumber: mobile })

/** For whom a user may submit bills: themselves first. */
export const salespeopleUnder = (user: User, { users }: People): Person[] => [
  asPerson(user),
  ...users.filter((one) => one !== user && one.roles.includes('sale')).map(asPerson),
  ...others,
]

export const outboundManagers = (all: People) => managersAmong(all).map(asPerson)

/** Who shares in a salesperson's direct sales: 4 the supervisor, 3 the director. */
export function superiorsOf(salespersonId: number) {
  const supervisor = supervisors[salespersonId % supervisors.length]!
  const director = directors[salespersonId % directors.length]!
  return [
    { nickName: supervisor.nickName, staffId: supervisor.userId, staffLevel: 4 },
    { nickName: director.nickName, staffId: director.userId, staffLevel: 3 },
  ]
}
