import { everyoneUserID, type Member, Role } from '../../../platform/chat'

/** A pseudo member that mentions the whole group. */
export const everyoneMember: Member = {
  userID: everyoneUserID,
  nickName: '所有人',
  role: Role.none,
  muteUntil: 0,
  nameCard: '',
  friendRemark: '',
  faceUrl: '',
}
