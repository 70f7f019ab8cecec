import { systemAccount, type User } from '../../../app/platform/chat/protocol'
import { portrait } from '../../drawings'
import type { Group, People } from '../../people'

/** The accounts from which customer service answers, in the order of their seats. */
export const seats: User[] = ['在线咨询', '合同代写', '律师函', '合同审核', '借款纠纷', '我要打官司'].map((nickName, index) => ({
  userID: `seat${index + 1}`,
  nickName,
  faceUrl: portrait(nickName, '#016FFD'),
  customInfo: { UserType: '1', TagType: '1' },
}))

export const accountsOf = ({ users, customers }: People): User[] => [
  { userID: systemAccount, nickName: '系统通知', faceUrl: portrait('通', '#FF9C19'), customInfo: {} },
  ...seats,
  ...users.map(({ imUserId, nickname, avatar, userType }) => ({
    userID: imUserId,
    nickName: nickname,
    faceUrl: avatar,
    customInfo: { UserType: userType, TagType: '1' },
  })),
  ...customers.map(({ imUserId, name, avatar }) => ({
    userID: imUserId,
    nickName: name,
    faceUrl: avatar,
    customInfo: { UserType: '7', TagType: '1' },
  })),
]

/** The app reads a group's kind from its picture's address. */
const marks = { consultation: 't=1&vipType=1', internal: 't=2', service: 'vipType=1', expired: 'vipType=0' }

export const groupPicture = (name: string, kind: Group['kind']) => `${portrait(name, '#5B9A7A')}#${marks[kind]}`
