import type { Member, Message } from '../../platform/chat'

type Names = Pick<Member, 'friendRemark' | 'nameCard' | 'nickName'>

/** The name that the user has given to a friend comes first, then the name in the group, then the nickname. */
const preferredName = ({ friendRemark, nameCard, nickName }: Names) => friendRemark || nameCard || nickName

/** The name of a message's sender. */
export const getDisplayName = (message: Names & Pick<Message, 'sender'>) => preferredName(message) || message.sender

/** A member's name without the `nameCard`, which is only used in the group. */
export const nameOutsideGroup = ({ friendRemark, nickName, userID }: Pick<Member, 'friendRemark' | 'nickName' | 'userID'>) =>
  friendRemark || nickName || userID

export const memberName = (member: Names & Pick<Member, 'userID'>) => preferredName(member) || member.userID
