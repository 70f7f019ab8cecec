/*
 * Serves what surrounds a service group's chat, such as its status and announcements, and takes
 * requests made from it. Each group has a `GroupState` in a map that lives as long as the area;
 * `stateOf` creates and finds it. Requests on a group first go through `groupOf`, which finds
 * nothing for users outside the group. The handover and mediation requests also post a text in the
 * group.
 */
import { type Context, Hono } from 'hono'
import { currentMembership, type Group, isInUse, isServiceGroup } from '../people'
import { divisionOf } from '../selling/packages'
import { requireFound } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { Area, World } from '../World'

/** The back end's data on a service group, apart from its members and memberships. */
interface GroupState {
  serviceUnread: boolean
  /**
   * True as long as mediation can be requested; the first accepted request turns it off, and
   * nothing here turns it on again.
   */
  isNeedMediator: boolean
  announcementContent: string
}

/**
 * Spreads variants over the groups: index 0 has everything, 1 has nothing, 2 only needs a
 * mediator, and 4 starts over.
 */
const initialStateOf = (index: number): GroupState => ({
  serviceUnread: index % 4 === 0,
  isNeedMediator: index % 2 === 0,
  announcementContent: index % 4 ? '' : '工作时间为周一至周五 9:00-18:00，紧急情况请直接联系客服。',
})

/** Earlier announcements, the same for all groups that have a current one. */
const earlierAnnouncements = [
  '为保障您的权益，请勿在群外向个人转账。\n合同、付款凭证等材料请直接发在群内，由客服统一归档。',
  '欢迎加入专属法律服务群！',
]

/** Information shown around a chat, and requests from the chat to the legal department. */
export const chats: Area = (world) => {
  const { people } = world
  const states = new Map<string, GroupState>()
  // The index is the number of states so far, so a group's first state depends on when it was
  // first asked for. Later calls return the same object, which callers change directly.
  function stateOf({ groupId }: Group): GroupState {
    const state = states.get(groupId) ?? initialStateOf(states.size)
    states.set(groupId, state)
    return state
  }
  // Creates the states up front in the order of the list, so the variants don't depend on which
  // chat is opened first.
  people.groups.filter(isServiceGroup).forEach(stateOf)
  /** Returns a service group only if the user is a member. */
  const groupOf = (context: Context, groupId: string) =>
    people.groups
      .filter(isServiceGroup)
      .find((group) => group.groupId === groupId && group.memberIds.includes(userOf(world, context).imUserId))

  return new Hono()
    .use('/appapi/serviceLog/list', async (context, next) => {
      // Opening the log marks it as read, then `next` passes the request on. For a user outside
      // the group nothing changes.
      const group = groupOf(context, (await bodyOf(context)).groupId)
      if (group) stateOf(group).serviceUnread = false
      await next()
    })
    .post('/appapi/chatGroup/groupInfo/:groupId', (context) => {
      const group = requireFound(groupOf(context, context.req.param('groupId')), '群聊不存在')
      const user = userOf(world, context)
      const membership = currentMembership(people.customerOf(group)!)!
      const vipIsExpire = !isInUse(membership)
      return respond(context, {
        ...stateOf(group),
        businessDivisionType: divisionOf(membership),
        canSendMsg: membership.isContractConfirm === 1,
        contractConfirmText: membership.isContractConfirm ? '' : '请客户先确认服务合同',
        vipIsExpire,
        vipIsExpireStaff: vipIsExpire,
        isGroupOwner: group.memberIds[0] === user.imUserId,
        vipType: vipIsExpire ? 0 : 1,
        vipTypeText: vipIsExpire ? '普通用户' : '会员',
        cloudCustomData: customDataOf(user),
      })
    })
    .post('/appapi/chatGroup/announcementList/:groupId', (context) => {
      const group = groupOf(context, context.req.param('groupId'))
      // An unknown group, an outsider and an empty announcement all lead to an empty list, so the
      // earlier ones appear only below a current one.
      const latestAnnouncement = group && stateOf(group).announcementContent
      return respond(context, latestAnnouncement ? [latestAnnouncement, ...earlierAnnouncements] : [])
    })
    .get('/appapi/private/chat/getInfo', (context) => {
      const isPartner = ({ imUserId }: { imUserId: string }) => imUserId === context.req.query('toAccountId')
      const isDeletedCustomer = people.customers.find(isPartner)?.status === '4'
      // Someone who is still in the team but no longer among the users counts as deleted. Both
      // cases set `status` to '1', but the input is hidden only for a deleted customer.
      const isDeletedUser = Object.values(people.team).some(isPartner) && !people.users.some(isPartner)
      return respond(context, {
        status: isDeletedCustomer || isDeletedUser ? '1' : '0',
        hintMsg: isDeletedCustomer ? '该客户账号已注销' : '',
        isHideInput: isDeletedCustomer,
      })
    })
    .get('/appapi/appUser/getCustomData', (context) => respond(context, customDataOf(userOf(world, context))))
    .post('/appapi/legal/consult/reportChat', (context) => respond(context))
    .post('/appapi/lawyerHandover/submit', async (context) => {
      const incompleteText = '请填写完整信息'
      const { groupId, caseContent } = await bodyOf(context, {
        caseType: incompleteText,
        caseContent: incompleteText,
        provinceCode: incompleteText,
      })
      const group = requireFound(groupOf(context, groupId), '群聊不存在')
      postInGroup(world, group, `已收到律师对接申请，律师会尽快在群内联系。\n案件情况：${caseContent}`)
      return respond(context, null, { msg: '提交成功，律师将尽快联系您' })
    })
    .post('/appapi/serviceLog/addNeedMediator', async (context) => {
      const group = groupOf(context, (await bodyOf(context)).groupId)
      const state = group && stateOf(group)
      // Covers a group that isn't found as well as one whose mediation was already requested. The
      // flag is cleared before posting, so a second request stops here.
      if (!state?.isNeedMediator) return refuse(context, '该群已发起调解')
      state.isNeedMediator = false
      postInGroup(world, group!, '已申请总部参与调解，调解员稍后加入。')
      return respond(context, null, { msg: '发起调解成功' })
    })
}

/**
 * Defined after `chats`, which works because it is called only when a request comes in.
 */
const customDataOf = ({ userType }: { userType: string }) => ({ userData: { tagType: '1', userType } })

/** Posts a text in the name of customer service, the owner of each service group. */
const postInGroup = (world: World, { groupId, memberIds }: Group, text: string) =>
  world.chat.postText({ from: memberIds[0]!, groupID: groupId }, text)
