import { createTopRouteCheck, removeRouteUntil } from '../../../../core/pages/navigator'
import type { Conversation } from '../../../../platform/chat'
import { openConversation, readConversation } from '../../shared/openConversation'

/** Closes all pages above the shell, then opens the group's chat. */
export async function enterGroup(cardConversation: Conversation) {
  const isOnTop = createTopRouteCheck()
  const conversation = await readConversation(cardConversation)
  if (!isOnTop()) return
  removeRouteUntil('/')
  void openConversation(conversation)
}
