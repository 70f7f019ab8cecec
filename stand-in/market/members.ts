/*
 * Builds the list of members: one for each user of the app, followed by fourteen lawyers without
 * an account. Their profile figures come from the index through remainders, so they vary between
 * members, yet the same index gives the same figures.
 */
import { type People, personName, type User } from '../people'
import { portrait } from '../shared/drawings'

/** A member of the marketplace: a user, or a simulated lawyer. */
export interface Member {
  person: Pick<User, 'nickname' | 'avatar' | 'mobile'>
  /**
   * Null marks a simulated lawyer. The simulation picks quoting lawyers by this and hires only on
   * behalf of publishers without a user.
   */
  user: User | null
  lawOffice: string
  certificateNumber: string
  seniority: number
  enterDays: number
  /** Counts of earlier orders that `Market.orders` doesn't contain. */
  earlierCounts: { published: number; revoked: number; finished: number; taken: number }
}

const offices = [
  '上海申正律师事务所',
  '浙江钱江潮律师事务所',
  '广东岭南律师事务所',
  '北京衡信（杭州）律师事务所',
  '四川锦城律师事务所',
  '江苏吴门律师事务所',
]
const colours = ['#5b7fb8', '#b8795b', '#5b9a8a', '#8a6fb0', '#b05f74']
const otherCount = 14

/**
 * Index 5, for example, gives seniority 3 + 25 % 17 = 11 and enterDays 40 + 485 = 525.
 */
const createMember = (person: Member['person'], user: User | null, index: number): Member => ({
  person,
  user,
  lawOffice: offices[index % offices.length]!,
  certificateNumber: `131012014${String(10_372_119 + index * 7_351).slice(0, 8)}`,
  seniority: 3 + ((index * 5) % 17),
  enterDays: 40 + ((index * 97) % 900),
  earlierCounts: {
    published: 4 + ((index * 7) % 31),
    revoked: index % 4,
    finished: 3 + ((index * 5) % 22),
    taken: 2 + ((index * 11) % 60),
  },
})

export function createMembers({ users }: People): Member[] {
  const otherLawyers = Array.from({ length: otherCount }, (_, index) => {
    const nickname = personName('marketLawyer', index)
    // The last part runs from 1200 to 1681, so it has four digits and the whole number eleven.
    return { nickname, avatar: portrait(nickname, colours[index % colours.length]!), mobile: `1370000${String(1200 + index * 37)}` }
  })
  return [
    ...users.map((user, index) => createMember(user, user, index)),
    ...otherLawyers.map((person, index) => createMember(person, null, index + 5)),
  ]
}
