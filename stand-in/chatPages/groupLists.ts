/*
 * Serves the lists of groups that a user belongs to, one path for each set of group kinds, and a
 * to-do list of groups. The list handlers take the user from the request and filter
 * `people.groups` anew, so a change of membership made elsewhere shows at the next request. The
 * to-do lists are sets of group ids kept in memory by user, filled at first use and then changed
 * by `updateBacklog`.
 */
import { Hono } from 'hono'
import { groupPicture } from '../chat/seed/accounts'
import type { Group, User } from '../people'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import type { Area } from '../World'

const kindsByPath: Record<string, Group['kind'][]> = {
  '/appapi/chatGroup/myGroup': ['service', 'expired'],
  '/appapi/imChatGroup/myGroup': ['internal'],
  '/appapi/consultGroup/myGroup': ['consultation'],
}

/** The user's groups, and the to-do list of groups. */
export const groupLists: Area = (world) => {
  const { people } = world
  const groupsOf = ({ imUserId }: User) => people.groups.filter(({ memberIds }) => memberIds.includes(imUserId))
  // The numeric id is the group id without its first letter, so 'g3001' gives 3001. The owner is
  // whoever comes first in `memberIds`.
  const toRow = ({ groupId, name, kind, memberIds, createTime }: Group) => ({
    id: Number(groupId.slice(1)),
    groupId,
    groupName: name,
    avatar: groupPicture(name, kind),
    groupOwnerId: memberIds[0],
    createTime,
  })

  const backlogs = new Map<string, Set<string>>()
  /** Returns the ids of the groups on the user's to-do list. It starts with two groups. */
  function backlogOf(user: User) {
    // A list that the user has emptied is still a set here, so it isn't filled with the first two
    // groups again.
    const existing = backlogs.get(user.userId)
    if (existing) return existing
    const [firstGroup, secondGroup] = groupsOf(user)
    // `flatMap` drops the gaps when the user is in fewer than two groups.
    const backlog = new Set([firstGroup, secondGroup].flatMap((group) => group?.groupId ?? []))
    backlogs.set(user.userId, backlog)
    return backlog
  }

  const area = new Hono()
  for (const [path, kinds] of Object.entries(kindsByPath))
    area.post(path, async (context) => {
      const query = await bodyOf(context)
      const groups = groupsOf(userOf(world, context)).filter(
        ({ kind, name }) => kinds.includes(kind) && name.includes(query.groupName ?? ''),
      )
      return respond(context, pageWithCounts(groups, query, toRow))
    })

  return area
    .get('/appapi/chatGroup/backlogList', (context) => {
      const user = userOf(world, context)
      // Goes through the user's groups and not through the set, so a group that the user has left
      // drops out even while its id is still in the set.
      return respond(
        context,
        groupsOf(user)
          .filter(({ groupId }) => backlogOf(user).has(groupId))
          .map(toRow),
      )
    })
    .post('/appapi/chatGroup/updateBacklog', async (context) => {
      const user = userOf(world, context)
      const { toId } = await bodyOf(context)
      if (!groupsOf(user).some(({ groupId }) => groupId === toId)) return refuse(context, '群聊不存在')
      const backlog = backlogOf(user)
      // `delete` tells whether the group was on the list, so one path works as a switch: the first
      // call for an unlisted group adds it, the second takes it off.
      const isTakenOff = backlog.delete(toId)
      if (!isTakenOff) backlog.add(toId)
      return respond(context, null, { msg: isTakenOff ? '取消成功' : '加入成功' })
    })
    .post('/appapi/groupMsg/addUnreadRecord', async (context) => {
      await bodyOf(context, { conversationId: '参数错误', unread: ['参数错误', (count) => count > 0] })
      return respond(context)
    })
}
