import { removeRouteUntil, watchPlace } from '../../../../core/pages/navigator'
import type { Conversation } from '../../../../platform/chat'
import { openConversation, readConversation } from '../../shared/openConversation'

/** Opens a group in place of all chats that are open. */
export async function enterGroup(onCard: Conversation) {
  const isHere = watchPlace()
  const conversation = await readConversation(onCard)
  if (!isHere()) return
  removeRouteUntil('/')
  void openConversation(conversation)
}
