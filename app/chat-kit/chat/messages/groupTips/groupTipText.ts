import { type GroupChange, GroupChangeType, GroupTip, type GroupTipsElem, type Member } from '../../../../platform/chat'
import { memberName, nameOutsideGroup } from '../../../core/displayName'
import { userNames } from '../../../models/userNames'

const changeLabels: Partial<Record<GroupChangeType, string>> = {
  [GroupChangeType.name]: '群名称',
  [GroupChangeType.introduction]: '群简介',
  [GroupChangeType.notice]: '群公告',
  [GroupChangeType.avatar]: '群头像',
  [GroupChangeType.owner]: '群主',
  [GroupChangeType.customField]: '自定义字段',
  [GroupChangeType.allMuted]: '全员禁言状态',
  [GroupChangeType.receiveOption]: '消息接收方式',
  [GroupChangeType.joinOption]: '加群方式',
}

function changeText({ type, value }: GroupChange, groupMembers: Member[]): string {
  const label = changeLabels[type] ?? '群资料信息'
  if (!value) return label
  if (type !== GroupChangeType.owner) return `${label}为 ${value}`
  const owner = groupMembers.find(({ userID }) => userID === value)
  return `${label}为 ${owner ? memberName(owner) : userNames.of(value)}`
}

/** Describes a change in a group. `groupMembers` is only used for the name of a new owner. */
export function groupTipText(tip: GroupTipsElem, groupMembers: Member[] = []): string {
  const { type, opMember, memberList, memberChanges, groupChanges } = tip
  const operator = nameOutsideGroup(opMember)
  const members = memberList.map(memberName).join('、')
  const isMuted = (userID: string) => Boolean(memberChanges.find((change) => change.userID === userID)?.muteTime)
  switch (type) {
    case GroupTip.joined:
      return `用户${members}加入了群聊`
    case GroupTip.invited:
      return `${operator}邀请${members}加入群组`
    case GroupTip.left:
      return `${operator}退出群聊`
    case GroupTip.kicked:
      return `${operator}将${members}踢出群组`
    case GroupTip.administratorSet:
      return `${operator}将 ${members} 设置为管理员`
    case GroupTip.administratorUnset:
      return `${operator}将 ${members} 取消管理员`
    case GroupTip.groupChanged:
      return `${operator}修改${groupChanges.map((change) => changeText(change, groupMembers)).join(' / ') || '群资料'}`
    case GroupTip.memberChanged:
      return memberList.map((member) => `${memberName(member)} 被${isMuted(member.userID) ? '禁言' : '解除禁言'}`).join('、')
    default:
      return `系统消息 ${type}`
  }
}
