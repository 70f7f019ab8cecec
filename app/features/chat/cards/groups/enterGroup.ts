import { dataOf } from '../../../../chat-kit/core/answers'
import { removeRouteUntil, watchPlace } from '../../../../core/pages/navigator'
import { waitFor } from '../../../../core/pages/waitFor'
import { type Conversation, chat } from '../../../../platform/chat'
import { openConversation } from '../../shared/openConversation'

/** Opens a group in place of all chats that are open. What the service knows of it counts more than what a card says. */
export async function enterGroup(onCard: Conversation) {
  const isHere = watchPlace()
  const known = await waitFor(dataOf(chat.getConversation(onCard.conversationID)))
  if (!isHere()) return
  removeRouteUntil('/')
  void openConversation(known ?? onCard)
}
