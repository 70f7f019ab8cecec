import type { Member, Message } from '../../platform/chat'

type Names = Pick<Member, 'friendRemark' | 'nameCard' | 'nickName'>

/** The user's own remark comes first, then what somebody is called in the group. */
const nameAmong = ({ friendRemark, nameCard, nickName }: Names) => friendRemark || nameCard || nickName

/** Who has written a message. */
export const getDisplayName = (message: Names & Pick<Message, 'sender'>) => nameAmong(message) || message.sender

/** What somebody is called outside the group. */
export const personalName = ({ friendRemark, nickName, userID }: Pick<Member, 'friendRemark' | 'nickName' | 'userID'>) =>
  friendRemark || nickName || userID

export const memberName = (member: Names & Pick<Member, 'userID'>) => nameAmong(member) || member.userID
