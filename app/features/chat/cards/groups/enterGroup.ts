import { createTopRouteCheck, removeRouteUntil } from '../../../../core/pages/navigator'
import type { Conversation } from '../../../../platform/chat'
import { openConversation, readConversation } from '../../shared/openConversation'

/** Closes all pages above the shell, then opens the group's chat. */
export async function enterGroup(onCard: Conversation) {
  const isHere = createTopRouteCheck()
  const conversation = await readConversation(onCard)
  if (!isHere()) return
  removeRouteUntil('/')
  void openConversation(conversation)
}
