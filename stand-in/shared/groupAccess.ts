import type { Context } from 'hono'
import type { World } from '../World'
import { userOf } from './answers'
import { askedFor, type Rule } from './refusals'

const groupWith = ({ people }: World, wanted: unknown) => people.groups.find(({ groupId }) => groupId === wanted)

/** One of the groups that the user is in. */
export const groupFor = (world: World, context: Context, groupId: unknown) =>
  askedFor(groupWith(world, groupId), '群聊不存在', ({ memberIds }) => memberIds.includes(userOf(world, context).imUserId))

/** A group's papers are for its members and the director. */
export function mayRead(world: World, context: Context, { groupId }: { groupId: unknown }) {
  const user = userOf(world, context)
  const group = groupWith(world, groupId)
  return group !== undefined && (user === world.people.team.director || group.memberIds.includes(user.imUserId))
}

/** What a request names the group by whose papers it is about. */
export const paperRule = (world: World, context: Context): Rule => ['群聊不存在', (groupId) => mayRead(world, context, { groupId })]
