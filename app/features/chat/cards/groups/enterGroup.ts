import { createTopRouteCheck, removeRouteUntil } from '../../../../core/pages/navigator'
import type { Conversation } from '../../../../platform/chat'
import { openConversation, readConversation } from '../../shared/openConversation'

/** Closes all pages above the shell, then opens the group's chat. */
export async function enterGroup(cardConversation: Conversation) {
  const isOnPage = createTopRouteCheck()
  const conversation = await readConversation(cardConversation)
  if (!isOnPage()) return
  removeRouteUntil('/')
  void openConversation(conversation)
}
