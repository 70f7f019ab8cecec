import type { Context } from 'hono'
import type { World } from '../World'
import { type Rule, requireFound } from './refusals'
import { userOf } from './responses'

const groupWith = ({ people }: World, wanted: unknown) => people.groups.find(({ groupId }) => groupId === wanted)

/** Returns the group if the user is a member. Otherwise refuses the request. */
export const requireGroup = (world: World, context: Context, groupId: unknown) =>
  requireFound(groupWith(world, groupId), '群聊不存在', ({ memberIds }) => memberIds.includes(userOf(world, context).imUserId))

/** Whether the user may read a group's records. Only the group's members and the director may. */
export function mayReadGroup(world: World, context: Context, { groupId }: { groupId: unknown }) {
  const user = userOf(world, context)
  const group = groupWith(world, groupId)
  return group !== undefined && (user === world.people.team.director || group.memberIds.includes(user.imUserId))
}

/** Rule for a group id in a request: the user may read the group's records. */
export const readableGroupRule = (world: World, context: Context): Rule => [
  '群聊不存在',
  (groupId) => mayReadGroup(world, context, { groupId }),
]
