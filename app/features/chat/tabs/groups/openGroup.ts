import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { groupConversation } from '../../shared/groupConversation'
import { type ChatPageName, openConversation } from '../../shared/openConversation'

/** Each list of groups has its page for their chats. Is complete when the chat has been closed. */
export async function openGroup(group: AllGroupChatRecords, page: ChatPageName) {
  const conversation = groupConversation(group)
  if (conversation) await openConversation(conversation, { page })
}
