import { systemAccount, type User } from '../../../app/platform/chat/protocol'
import type { Customer, Group, People, User as StaffMember } from '../../people'
import { portrait } from '../../shared/drawings'

/** Value of `UserType` that marks staff in the chat service and in member lists. `staffTags` has the values of `TagType` by role. */
export const staffUserType = '7'
const staffTags: Record<string, string> = { 律师: '3', 销售: '4' }
export const staffTag = ({ roleName }: Pick<StaffMember, 'roleName'>) => staffTags[roleName] ?? '2'

/** The shared accounts of the customer service ("seats"), in the order of their numbers. */
export const seats: User[] = ['在线咨询', '合同代写', '律师函', '合同审核', '借款纠纷', '我要打官司'].map((nickName, index) => ({
  userID: `seat${index + 1}`,
  nickName,
  faceUrl: portrait(nickName, '#016FFD'),
  customInfo: { UserType: '1', TagType: '1' },
}))

export const customerAccount = ({ imUserId, name, avatar }: Customer): User => ({
  userID: imUserId,
  nickName: name,
  faceUrl: avatar,
  customInfo: { UserType: '1', TagType: '1' },
})

export const chatAccountsOf = ({ users, customers }: People): User[] => [
  { userID: systemAccount, nickName: '系统通知', faceUrl: portrait('通', '#FF9C19'), customInfo: {} },
  ...seats,
  ...users.map(({ imUserId, nickname, avatar, roleName }) => ({
    userID: imUserId,
    nickName: nickname,
    faceUrl: avatar,
    customInfo: { UserType: staffUserType, TagType: staffTag({ roleName }) },
  })),
  ...customers.map(customerAccount),
]

/** The app reads a group's kind from its picture's address. */
const urlFragments = { consultation: 't=1&vipType=1', internal: 't=2', service: 'vipType=1', expired: 'vipType=0' }

export const groupPicture = (name: string, kind: Group['kind']) => `${portrait(name, '#5B9A7A')}#${urlFragments[kind]}`
