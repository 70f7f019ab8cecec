/*
 * Serves the address book and a search in it, and creates internal groups. All three go through
 * `loadOrganisation`, which gives the company's staff their chat accounts before anybody can pick
 * them. Creating a group writes to two places that must agree: the chat service and
 * `people.groups`. The checks come first, so a refused request changes neither and uses up no
 * group id.
 */
import { Hono } from 'hono'
import { GroupAddOpt } from '../../app/platform/chat/protocol'
import { groupPicture, staffUserType } from '../chat/seed/accounts'
import { isOptionalList, isOptionalText } from '../shared/refusals'
import { requirePermission } from '../shared/requirePermission'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { formatTime } from '../shared/times'
import type { Area } from '../World'
import { organisationOf, peopleIn } from './organisation'

const firstGroupId = 4001

/** The address book, and the creation of groups. */
export const newGroups: Area = (world) => {
  const { groups } = world.people
  // The accounts are added once for this world, at the first request that needs the address book.
  let hasAccounts = false
  const loadOrganisation = () => {
    if (!hasAccounts)
      for (const { imUserId, nickname } of world.people.company.staff)
        world.chat.addUser({ userID: imUserId, nickName: nickname, faceUrl: '', customInfo: { UserType: staffUserType, TagType: '2' } })
    hasAccounts = true
    return organisationOf(world.people)
  }
  let nextGroupId = firstGroupId

  return new Hono()
    .get('/appapi/imChatGroup/getAddressBook', (context) => respond(context, loadOrganisation()))
    .get('/appapi/imChatGroup/selectBySearchKey', (context) => {
      const searchKey = context.req.query('searchKey') ?? ''
      const colleagues = peopleIn(loadOrganisation()).filter(
        ({ nickName, phonenumber }) => nickName!.includes(searchKey) || phonenumber === searchKey,
      )
      return respond(
        context,
        colleagues.map(({ userId, userImNo, nickName, phonenumber, avatar }) => ({
          id: userId,
          userImNo,
          nickname: nickName,
          mobile: phonenumber,
          avatar,
        })),
      )
    })
    .post('/appapi/imChatGroup/createGroup', requirePermission(world, 'create_group'), async (context) => {
      const form = await bodyOf(context, {
        groupType: '请选择群类型',
        groupName: ['请输入群名称', isOptionalText],
        memberList: ['请选择群成员', isOptionalList],
      })
      const { isAVChatRoom, groupName, canApply, isApplyAudit } = form
      const memberList = form.memberList ?? []
      // A group of the type `AVChatRoom` may start with its creator alone; other groups need at
      // least one invited member.
      if (!isAVChatRoom && !memberList.length) return refuse(context, '请选择群成员')
      const invitedIds: string[] = memberList.map(({ userImNo }: { userImNo: string }) => userImNo)
      const knownIds = new Set(peopleIn(loadOrganisation()).map(({ userImNo }) => userImNo))
      if (!invitedIds.every((id) => knownIds.has(id))) return refuse(context, '群成员不存在')

      const { imUserId, nickname } = userOf(world, context)
      // The first group created gets 'g4001', the next 'g4002'.
      const groupId = `g${nextGroupId++}`
      const name = groupName || `${nickname}的群聊`
      // The creator goes in first, because the first of `memberIds` counts as the owner. The set
      // also drops ids that were sent twice.
      const memberIds = new Set([imUserId, ...invitedIds])
      world.chat.createGroup({
        groupID: groupId,
        groupName: name,
        faceUrl: groupPicture(name, 'internal'),
        memberIDs: [imUserId],
        groupType: isAVChatRoom ? 'AVChatRoom' : 'Public',
        groupAddOpt: canApply ? (isApplyAudit ? GroupAddOpt.approval : GroupAddOpt.automatic) : GroupAddOpt.closed,
      })
      // Stores a copy of the ids, since the set loses the creator on the next line. The group is
      // listed before the others are added, so a change of members reported from here on finds it.
      groups.push({ groupId, name, kind: 'internal', createTime: formatTime(), memberIds: [...memberIds] })
      memberIds.delete(imUserId)
      // The chat group was created with the creator as its sole member; the others follow here,
      // added in the creator's name.
      world.chat.addToGroup(groupId, imUserId, [...memberIds])
      if (isAVChatRoom) world.chat.postText({ from: imUserId, groupID: groupId }, '直播群已创建')
      return respond(context, null, { msg: '创建成功' })
    })
}
