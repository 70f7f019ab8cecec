import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { groupConversation } from '../../shared/groupConversation'
import { type ChatPageName, openConversation } from '../../shared/openConversation'

/** Opens a group on the given chat page, because each list of groups has its own. Resolves when the chat closes. */
export async function openGroup(group: AllGroupChatRecords, page: ChatPageName) {
  const conversation = groupConversation(group)
  if (conversation) await openConversation(conversation, { page })
}
