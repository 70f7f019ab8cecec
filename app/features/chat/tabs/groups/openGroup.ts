import type { AllGroupChatRecords } from '../../../../records/chatLists'
import { groupConversation } from '../../groupConversation'
import { openConversation } from '../../openConversation'

export function openGroup(group: AllGroupChatRecords) {
  const conversation = groupConversation(group)
  if (conversation) void openConversation(conversation)
}
