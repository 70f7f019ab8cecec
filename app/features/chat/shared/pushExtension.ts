import { type Conversation, groupConversationID, type Message, singleConversationID } from '../../../platform/chat'

/** Data of a push notification: the conversation that a tap opens. In a single chat, this is the receiver's chat with the sender. */
export function pushExtension({ sender, nickName, userID }: Message, { groupID, showName }: Conversation): string {
  return JSON.stringify(
    groupID
      ? { conversationID: groupConversationID(groupID), userId: groupID, type: '2', showName }
      : { conversationID: singleConversationID(sender), userId: userID ?? '', type: '1', showName: nickName || showName },
  )
}
