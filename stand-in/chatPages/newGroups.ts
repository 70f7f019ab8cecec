import { Hono } from 'hono'
import { GroupAddOpt } from '../../app/platform/chat/protocol'
import { groupPicture, staff } from '../chat/seed/accounts'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import type { Area } from '../World'
import { createOrganisation, type Entry, peopleIn } from './organisation'

const firstGroupId = 4001

/** Who can be brought together in a group, and the groups that come of it. */
export const newGroups: Area = (world) => {
  const { users, customers, groups } = world.people
  let known: { organisation: Entry[]; everybody: Entry[] } | undefined
  /** So many people are made when they are first asked for, with their chat accounts. */
  const company = () => {
    if (known) return known
    const organisation = createOrganisation(world.people)
    const everybody = peopleIn(organisation)
    const accounts = new Set([...users, ...customers].map(({ imUserId }) => imUserId))
    for (const { userImNo, nickName } of everybody)
      if (!accounts.has(userImNo!))
        world.chat.addUser({ userID: userImNo!, nickName: nickName!, faceUrl: '', customInfo: { UserType: staff, TagType: '2' } })
    known = { organisation, everybody }
    return known
  }
  let nextGroupId = firstGroupId

  return new Hono()
    .get('/appapi/imChatGroup/getAddressBook', (context) => answer(context, company().organisation))
    .get('/appapi/imChatGroup/selectBySearchKey', (context) => {
      const key = context.req.query('searchKey') ?? ''
      const found = company().everybody.filter(({ nickName, phonenumber }) => nickName!.includes(key) || phonenumber === key)
      return answer(
        context,
        found.map(({ userId, userImNo, nickName, phonenumber, avatar }) => ({
          id: userId,
          userImNo,
          nickname: nickName,
          mobile: phonenumber,
          avatar,
        })),
      )
    })
    .post('/appapi/imChatGroup/createGroup', async (context) => {
      const { isAVChatRoom, groupType, groupName, memberList = [], canApply, isApplyAudit } = await bodyOf(context)
      if (!groupType) return refuse(context, '请选择群类型')
      if (!isAVChatRoom && !memberList.length) return refuse(context, '请选择群成员')
      const invited: string[] = memberList.map(({ userImNo }: { userImNo: string }) => userImNo)
      const isKnown = (id: string) => company().everybody.some(({ userImNo }) => userImNo === id)
      if (!invited.every(isKnown)) return refuse(context, '群成员不存在')

      const { imUserId, nickname } = userOf(world, context)
      const groupId = `g${nextGroupId++}`
      const name = groupName || `${nickname}的群聊`
      const members = new Set([imUserId, ...invited])
      world.chat.createGroup({
        groupID: groupId,
        groupName: name,
        faceUrl: groupPicture(name, 'internal'),
        memberIDs: [imUserId],
        groupType: isAVChatRoom ? 'AVChatRoom' : 'Public',
        groupAddOpt: canApply ? (isApplyAudit ? GroupAddOpt.approval : GroupAddOpt.automatic) : GroupAddOpt.closed,
      })
      groups.push({ groupId, name, kind: 'internal', memberIds: [...members] })
      members.delete(imUserId)
      world.chat.addToGroup(groupId, imUserId, [...members])
      if (isAVChatRoom) world.chat.postText({ from: imUserId, groupID: groupId }, '直播群已创建')
      return answer(context, null, { msg: '创建成功' })
    })
}
