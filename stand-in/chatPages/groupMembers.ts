/*
 * Keeps the back end's own record of who is in a group and in which role, and answers questions
 * about members. The paths built from `changes` share one handler: find the group, compare the
 * user's role with the one needed, check the ids, then let `record` alter the group in place.
 * Joining and leaving also arrive from the chat service through `onMembersChanged`, which writes
 * the same `memberIds`. Ownership has no field of its own: the first id in `memberIds` is the
 * owner, so code that rewrites that list must keep its order.
 */
import { type Context, Hono } from 'hono'
import { staffTag, staffUserType } from '../chat/seed/accounts'
import { type Group, isInUse } from '../people'
import { requireGroup } from '../shared/groupAccess'
import { isOptionalList } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { Area } from '../World'

/**
 * A smaller number means more rights. `mayChange` relies on this: an admin (2) passes where
 * 'Admin' (2) is needed, a member (3) doesn't.
 */
const roles = { Owner: 1, Admin: 2, Member: 3 }
const everyone = '1'

/**
 * A list that a group doesn't have yet counts as empty, so callers can use the result without a
 * check.
 */
const without = (ids: string[] | undefined, removedIds: string[]) => ids?.filter((id) => !removedIds.includes(id)) ?? []

/** Records changes that the app has already made in the chat service. `needs` is the lowest role that may make them. */
const changes: Record<string, { needs: keyof typeof roles; record(group: Group, ids: string[] | null, mutedWay: string | null): void }> = {
  remove: {
    needs: 'Admin',
    record(group, ids) {
      group.memberIds = without(group.memberIds, ids ?? [])
      // Without this, somebody who is removed and later joins again would be an admin at once.
      group.adminIds = without(group.adminIds, ids ?? [])
    },
  },
  consentAdd: {
    needs: 'Admin',
    record(group, ids) {
      // The set keeps the order of first appearance: the owner stays in front, and people who are
      // already members aren't entered twice.
      group.memberIds = [...new Set([...group.memberIds, ...(ids ?? [])])]
    },
  },
  muted: {
    needs: 'Admin',
    record(group, ids, mutedWay) {
      // Muting everyone sets a flag and leaves `mutedIds` alone, so members muted one by one are
      // still muted when the flag is cleared.
      if (mutedWay === everyone) group.isAllMuted = true
      else group.mutedIds = [...without(group.mutedIds, ids ?? []), ...(ids ?? [])]
    },
  },
  cancelMuted: {
    needs: 'Admin',
    record(group, ids, mutedWay) {
      if (mutedWay === everyone) group.isAllMuted = false
      else group.mutedIds = without(group.mutedIds, ids ?? [])
    },
  },
  setAdmin: {
    needs: 'Owner',
    record(group, ids) {
      // Taking the ids out before adding them keeps an admin who is appointed again from being
      // listed twice.
      group.adminIds = [...without(group.adminIds, ids ?? []), ...(ids ?? [])]
    },
  },
  cancelAdmin: {
    needs: 'Owner',
    record(group, ids) {
      group.adminIds = without(group.adminIds, ids ?? [])
    },
  },
  transferGroupOwner: {
    needs: 'Owner',
    record(group, ids) {
      // Being first is what makes an owner. With members a, b, c and the id c, the list becomes c,
      // a, b, and a stays in the group without being its owner.
      group.memberIds = [...ids!, ...without(group.memberIds, ids!)]
      group.adminIds = without(group.adminIds, ids!)
    },
  },
}

/**
 * Ownership is tested before `adminIds`, so an owner who is also listed there still counts as
 * owner. An id that isn't in the group at all gets 'Member'.
 */
const roleIn = ({ memberIds, adminIds }: Group, id: string): keyof typeof roles => {
  if (memberIds[0] === id) return 'Owner'
  return adminIds?.includes(id) ? 'Admin' : 'Member'
}

/** Members of groups with their roles, and the groups' names and remarks. */
export const groupMembers: Area = (world) => {
  const { team, users, customers, groups } = world.people

  const mayChange = (context: Context, group: Group, needs: keyof typeof roles) =>
    roles[roleIn(group, userOf(world, context).imUserId)] <= roles[needs]

  // The app doesn't report invitations and departures to the back end, so the chat service does.
  world.chat.onMembersChanged(({ groupID, members }) => {
    const group = groups.find(({ groupId }) => groupId === groupID)
    // Those who stay keep their order and newcomers go to the end: a, b, c with b, c, d reported
    // gives b, c, d. When the owner has left, the next in line thereby becomes the owner. Groups
    // that aren't in `groups` are ignored.
    if (group) group.memberIds = [...group.memberIds.filter((id) => members.has(id)), ...without([...members.keys()], group.memberIds)]
  })

  // Looks for the id among the users, then the customers, and last among the accounts of the chat
  // service. The last step covers colleagues who have only a chat account. An unknown id still
  // gives a row, with `nickname` and `avatar` undefined.
  function personWith(id: string) {
    const user = users.find(({ imUserId }) => imUserId === id)
    if (user) {
      const { userId, nickname, avatar, mobile } = user
      return { id: Number(userId), nickname, avatar, mobile, userType: staffUserType, tagType: staffTag(user), isVip: false }
    }
    const customer = customers.find(({ imUserId }) => imUserId === id)
    if (customer) {
      const isVip = customer.memberships.some(isInUse)
      // Customers get no `tagType`, and their `userType` differs from that of staff. The
      // categories of `groupUser` depend on both.
      return { id: customer.id, nickname: customer.name, avatar: customer.avatar, mobile: customer.mobile, userType: '1', isVip }
    }
    const [account] = world.chat.as(team.clerk.imUserId).getUsersInfo([id])
    return { nickname: account?.nickName, avatar: account?.faceUrl, userType: staffUserType, tagType: '2', isVip: false }
  }

  const area = new Hono()
  for (const [name, { needs, record }] of Object.entries(changes))
    area.post(`/appapi/imChatGroupUser/${name}`, async (context) => {
      const { groupImNo, userImNos = null, mutedWay = null } = await bodyOf(context, { userImNos: ['请选择群成员', isOptionalList] })
      const group = requireGroup(world, context, groupImNo)
      if (!mayChange(context, group, needs)) return refuse(context, '没有操作权限')
      // Muting or unmuting everyone needs no ids. Otherwise an empty list is refused just like a
      // missing one.
      if (!userImNos?.length && mutedWay !== everyone) return refuse(context, '请选择群成员')
      record(group, userImNos, mutedWay)
      return respond(context)
    })

  return area
    .get('/appapi/imChatGroupUser/getMemberList/', (context) => {
      const group = requireGroup(world, context, context.req.query('groupId'))
      const toRow = (id: string) => {
        const memberRoleKey = roleIn(group, id)
        const isGag = group.mutedIds?.includes(id) ? '1' : '0'
        // `personWith` is spread first, and the fields after it describe this one group: the same
        // person can be an admin here and a plain member elsewhere.
        return { ...personWith(id), userImNo: id, isGag, memberRoleKey, memberRole: roles[memberRoleKey] }
      }
      return respond(context, group.memberIds.map(toRow))
    })
    .post('/appapi/imChatGroup/getUserInfoList', async (context) => {
      const { userIds } = await bodyOf(context, { userIds: ['请选择人员', Array.isArray] })
      const toRow = (userId: string) => {
        const { nickname, avatar } = personWith(userId)
        return { userId, nickname, avatar }
      }
      return respond(context, userIds.map(toRow))
    })
    .post('/appapi/imChatGroup/updateName', async (context) => {
      const { groupImNo, groupName } = await bodyOf(context, { groupName: '请输入群名称' })
      const group = requireGroup(world, context, groupImNo)
      if (!mayChange(context, group, 'Admin')) return refuse(context, '没有操作权限')
      group.name = groupName
      return respond(context)
    })
    .post('/appapi/imChatGroup/dissolve/:groupId', (context) => {
      const group = requireGroup(world, context, context.req.param('groupId'))
      if (!mayChange(context, group, 'Owner')) return refuse(context, '没有操作权限')
      // Removes the group from the shared array itself. Other areas hold a reference to the same
      // array, so replacing it with a filtered copy would leave the group in their lists.
      groups.splice(groups.indexOf(group), 1)
      return respond(context)
    })
    .post('/appapi/chatGroup/groupUser/:groupId', (context) => {
      const group = requireGroup(world, context, context.req.param('groupId'))
      const members = group.memberIds.map((userId) => ({ userId, ...personWith(userId) }))
      // A staff member with `tagType` '3' goes to the second category and is kept out of the
      // third, so nobody in the group is listed twice.
      const categories = [
        { categoryName: '客户', list: members.filter(({ userType }) => userType !== staffUserType) },
        { categoryName: '法务', list: members.filter(({ tagType }) => tagType === '3') },
        { categoryName: '服务人员', list: members.filter(({ userType, tagType }) => userType === staffUserType && tagType !== '3') },
      ]
      // Categories without members are left out of the answer.
      const nonEmptyCategories = categories.filter(({ list }) => list.length)
      return respond(
        context,
        nonEmptyCategories.map((category) => ({ remark: group.remark ?? '', ...category })),
      )
    })
    .post('/appapi/chatRemark/saveRemark', async (context) => {
      const { groupId, remark } = await bodyOf(context, { remark: '请输入备注' })
      const group = requireGroup(world, context, groupId)
      group.remark = remark
      return respond(context)
    })
}
