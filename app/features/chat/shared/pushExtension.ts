import { type Conversation, groupConversationID, type Message, singleConversationID } from '../../../platform/chat'

/** What a tapped notification opens: for its receiver, a single chat is the one with the sender. */
export function pushExtension({ sender, nickName, userID }: Message, { groupID, showName }: Conversation): string {
  return JSON.stringify(
    groupID
      ? { conversationID: groupConversationID(groupID), userId: groupID, type: '2', showName }
      : { conversationID: singleConversationID(sender), userId: userID ?? '', type: '1', showName: nickName || showName },
  )
}
