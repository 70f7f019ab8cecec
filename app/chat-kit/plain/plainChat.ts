import { showTextToast } from '../../core/pages/toast'
import { type Conversation, type Message, newGroupConversation, newSingleConversation } from '../../platform/chat'
import type { ChatHost } from '../chat/ChatContext'
import { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'

/** The chat that a development page shows, given by one of `conversation`, `userID` and `groupID`. */
export interface PlainChatArguments {
  conversation?: Conversation
  userID?: string
  groupID?: string
  focusMessage?: Message
}

export function conversationOf({ conversation, userID, groupID }: PlainChatArguments): Conversation {
  if (conversation) return conversation
  return groupID ? newGroupConversation(groupID, { showName: groupID }) : newSingleConversation(userID!, { showName: userID })
}

export const createPlainChatModel = (args: PlainChatArguments) =>
  new KitChatSeparateViewModel(conversationOf(args), { customData: () => '{}' }, args.focusMessage)

export const plainHost: ChatHost = {
  showEvidenceBtn: true,
  async saveEvidenceClick(messages) {
    showTextToast(`已选${messages.length}条消息`)
    return true
  },
}
