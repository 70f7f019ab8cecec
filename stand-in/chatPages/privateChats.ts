/*
 * Answers what a user sees about a chat partner and sends a group's card to one. Partners are
 * known by their chat id, which is looked up among both customers and users. The groups in common
 * come from the shared `groups`, and the card goes out through the chat service in the name of the
 * user who asks.
 */
import { Hono } from 'hono'
import { groupPicture } from '../chat/seed/accounts'
import { mayLookUpCustomer } from '../customers/intended'
import { requireGroup } from '../shared/groupAccess'
import { bodyOf, refuse, requestedPageOf, respond, userOf } from '../shared/responses'
import type { Area } from '../World'

/** Profiles of chat partners, the groups in common with them, and sending a group's card. */
export const privateChats: Area = (world) => {
  const { users, customers, groups } = world.people
  return new Hono()
    .get('/appapi/private/chat/getPrivateChatMessage', (context) => {
      const wantedId = context.req.query('userId')
      // The permission is part of the search, so a customer whom the user may not look up gets the
      // same answer as one who doesn't exist.
      const customer = customers.find(
        (candidate) => candidate.imUserId === wantedId && mayLookUpCustomer(world, userOf(world, context), candidate),
      )
      const user = users.find(({ imUserId }) => imUserId === wantedId)
      if (!customer && !user) return refuse(context, '用户不存在')
      // The check above leaves at least one of the two. A customer takes precedence over a user.
      const { mobile, avatar } = (customer ?? user)!
      return respond(context, {
        userId: customer?.id ?? Number(user!.userId),
        mobile,
        avatar,
        tagType: '1',
        belongToAgency: customer?.company ?? user!.roleName,
      })
    })
    .get('/appapi/private/chat/getCommonGroupList', (context) => {
      const { toAccountId = '', searchKey = '', ...page } = context.req.query()
      const members = [toAccountId, userOf(world, context).imUserId]
      // Both people must be in the group. Without `toAccountId` the empty id matches no member, so
      // the result is an empty list.
      const sharedGroups = groups.filter(({ name, memberIds }) => name.includes(searchKey) && members.every((id) => memberIds.includes(id)))
      const list = requestedPageOf(sharedGroups, page).map(({ groupId, name, kind }) => ({
        id: Number(groupId.slice(1)),
        groupId,
        groupName: name,
        groupAvatar: groupPicture(name, kind),
      }))
      // `count` covers all the groups in common, while `list` holds the requested page.
      return respond(context, { count: sharedGroups.length, list })
    })
    .post('/appapi/private/chat/sendMsg', async (context) => {
      const { toAccountId, type, groupId, groupName, groupAvatar } = await bodyOf(context, { toAccountId: '请选择联系人' })
      // Called for its check alone, before anything is posted; the group it returns isn't needed.
      requireGroup(world, context, groupId)
      const card = { businessID: 'ChatPrivateGroupInfoElem', type: Number(type), groupId, groupName, groupAvatar }
      world.chat.postCustom({ from: userOf(world, context).imUserId, userID: toAccountId }, card)
      return respond(context)
    })
}
