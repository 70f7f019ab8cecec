import type { MemberFacts } from '../../../../chat-kit/group/GroupHost'
import { type ConsultImUserEntity, staff } from '../../../../records/chatMembers'

const staffNames: Record<string, string> = { '3': '法务', '4': '销售', '5': '法务' }

function labelOf({ userType, tagType, isVip }: ConsultImUserEntity) {
  if (userType === staff) return staffNames[tagType ?? ''] ?? '同事'
  return isVip ? '会员' : '用户'
}

/** What the list shows of a member beside the name. The middle digits of the phone number are masked. */
export const toMemberFacts = (member: ConsultImUserEntity): MemberFacts => ({
  userImNo: member.userImNo ?? '',
  ruleName: labelOf(member),
  cityAgentName: import.meta.env.VITE_COMPANY_NAME,
  mobile: (member.mobile ?? '').replace(/(?<=^.{3,})\d{4}/s, '****'),
})
