import { everyone, type Member, Role } from '../../../platform/chat'

/** Stands among the members where the whole group can be mentioned. */
export const everybody: Member = {
  userID: everyone,
  nickName: '所有人',
  role: Role.none,
  muteUntil: 0,
  nameCard: '',
  friendRemark: '',
  faceUrl: '',
}
