import { expect, test } from 'vitest'
import { type GroupChange, GroupChangeType, GroupTip, type GroupTipsElem, type Member, Role } from '../../../../platform/chat'
import { groupTipText } from './groupTipText'

const member = (userID: string, names: Partial<Member> = {}): Member => ({
  userID,
  role: Role.member,
  muteUntil: 0,
  nickName: '',
  nameCard: '',
  friendRemark: '',
  faceUrl: '',
  ...names,
})
const change = (type: number, value = '') => ({ type, value, key: '', boolValue: false, intValue: 0 }) as GroupChange

const lin = member('u1', { nickName: '林建国', nameCard: '总监' })
const zhang = member('u2', { nickName: '张三', nameCard: '张经理' })
const li = member('u3', { nickName: '李四', nameCard: '李经理', friendRemark: '老李' })

test.each<[Partial<GroupTipsElem>, string]>([
  [{ type: GroupTip.joined, memberList: [zhang, member('u9')] }, '用户张经理、u9加入了群聊'],
  [{ type: GroupTip.invited, memberList: [li] }, '林建国邀请老李加入群组'],
  [{ type: GroupTip.left }, '林建国退出群聊'],
  [{ type: GroupTip.kicked, opMember: li, memberList: [zhang] }, '老李将张经理踢出群组'],
  [{ type: GroupTip.administratorSet, memberList: [zhang] }, '林建国将 张经理 设置为管理员'],
  [{ type: GroupTip.administratorUnset, memberList: [zhang] }, '林建国将 张经理 取消管理员'],
  [{ type: GroupTip.groupChanged }, '林建国修改群资料'],
  [
    { type: GroupTip.groupChanged, groupChanges: [change(GroupChangeType.name), change(GroupChangeType.notice, '例会'), change(77)] },
    '林建国修改群名称 / 群公告为 例会 / 群资料信息',
  ],
  [{ type: GroupTip.groupChanged, groupChanges: [change(GroupChangeType.owner, 'u3')] }, '林建国修改群主为 老李'],
  [
    {
      type: GroupTip.memberChanged,
      memberList: [zhang, li],
      memberChanges: [
        { userID: 'u2', muteTime: 60 },
        { userID: 'u3', muteTime: 0 },
      ],
    },
    '张经理 被禁言、老李 被解除禁言',
  ],
])('a group tip reads $1', (tip, text) => {
  const fullTip = {
    groupID: 'g',
    opMember: lin,
    memberList: [],
    groupChanges: [],
    memberChanges: [],
    memberCount: 3,
    ...tip,
  } as GroupTipsElem
  expect(groupTipText(fullTip, [lin, zhang, li])).toBe(text)
})
