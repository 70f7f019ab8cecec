import { type Context, Hono } from 'hono'
import type { Group } from '../people'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import type { Area, World } from '../World'

/** What the back end knows of a service group beside its members. */
interface GroupState {
  businessDivisionType: 1 | 2
  canSendMsg: boolean
  contractConfirmText: string
  serviceUnread: boolean
  isNeedMediator: boolean
  announcementContent: string
}

const usual: GroupState = {
  businessDivisionType: 1,
  canSendMsg: true,
  contractConfirmText: '',
  serviceUnread: false,
  isNeedMediator: false,
  announcementContent: '',
}

/** The groups are in these states in turn. */
const states: Partial<GroupState>[] = [
  { serviceUnread: true, isNeedMediator: true, announcementContent: '工作时间为周一至周五 9:00-18:00，紧急情况请直接联系客服。' },
  { canSendMsg: false, contractConfirmText: '请客户先确认服务合同' },
  { contractConfirmText: '服务合同待客户补充签字', isNeedMediator: true },
  { businessDivisionType: 2, announcementContent: '商标注册材料请于本周五前提交。' },
]

/** What groups with an announcement were told before. */
const earlierAnnouncements = [
  '为保障您的权益，请勿在群外向个人转账。\n合同、付款凭证等材料请直接发在群内，由客服统一归档。',
  '欢迎加入专属法律服务群！',
]

/** A stopped account, and one that may not be written to. */
const singleStates = new Map([
  [5007, { status: '1', hintMsg: '', isHideInput: false }],
  [5010, { status: '1', hintMsg: '该客户账号已注销', isHideInput: true }],
])

const isInService = ({ kind }: Group) => kind === 'service' || kind === 'expired'

/** What shows around a chat, and what the legal department is asked for from there. */
export const chats: Area = (world) => {
  const groups = world.people.groups.filter(isInService)
  const stateOf = new Map(groups.map(({ groupId }, index) => [groupId, { ...usual, ...states[index % states.length] }]))
  /** One of the user's own. */
  const groupOf = (context: Context, groupId: string) =>
    groups.find((group) => group.groupId === groupId && group.memberIds.includes(userOf(world, context).imUserId))

  return new Hono()
    .use('/appapi/serviceLog/list', async (context, next) => {
      const state = stateOf.get((await bodyOf(context)).groupId)
      if (state) state.serviceUnread = false
      await next()
    })
    .post('/appapi/chatGroup/groupInfo/:groupId', (context) => {
      const group = groupOf(context, context.req.param('groupId'))
      const user = userOf(world, context)
      if (!group) return refuse(context, '群聊不存在')
      const vipIsExpire = group.kind === 'expired'
      return answer(context, {
        ...stateOf.get(group.groupId),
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
      const latest = group && stateOf.get(group.groupId)?.announcementContent
      return answer(context, latest ? [latest, ...earlierAnnouncements] : [])
    })
    .get('/appapi/private/chat/getInfo', (context) => {
      const customer = world.people.customers.find(({ imUserId }) => imUserId === context.req.query('toAccountId'))
      return answer(context, singleStates.get(customer?.id ?? 0) ?? { status: '0', hintMsg: '', isHideInput: false })
    })
    .get('/appapi/appUser/getCustomData', (context) => answer(context, customDataOf(userOf(world, context))))
    .post('/appapi/legal/consult/reportChat', (context) => answer(context))
    .post('/appapi/lawyerHandover/submit', async (context) => {
      const { groupId, caseType, caseContent, provinceCode } = await bodyOf(context)
      const group = groupOf(context, groupId)
      if (!group || !caseType || !caseContent || !provinceCode) return refuse(context, '请填写完整信息')
      tell(world, group, `已收到律师对接申请，律师会尽快在群内联系。\n案件情况：${caseContent}`)
      return answer(context, null, { msg: '提交成功，律师将尽快联系您' })
    })
    .post('/appapi/serviceLog/addNeedMediator', async (context) => {
      const group = groupOf(context, (await bodyOf(context)).groupId)
      const state = group && stateOf.get(group.groupId)
      if (!state?.isNeedMediator) return refuse(context, '该群已发起调解')
      state.isNeedMediator = false
      tell(world, group!, '已申请总部参与调解，调解员稍后加入。')
      return answer(context, null, { msg: '发起调解成功' })
    })
}

const customDataOf = ({ userType }: { userType: string }) => ({ userData: { tagType: '1', userType } })

/** Customer service, who owns each group, says it there. */
const tell = (world: World, { groupId, memberIds }: Group, text: string) =>
  world.chat.postText({ from: memberIds[0]!, groupID: groupId }, text)
