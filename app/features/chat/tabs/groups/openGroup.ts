import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { groupConversation } from '../../shared/groupConversation'
import { type ChatPageName, openConversation } from '../../shared/openConversation'

/** Opens a group from a list. The list decides which chat page is used. Resolves when the chat closes. */
export async function openGroup(group: AllGroupChatRecords, page: ChatPageName) {
  const conversation = groupConversation(group)
  if (conversation) await openConversation(conversation, { page })
}
