import type { Conversation } from '../../platform/chat'
import type { SwipeAction } from '../../ui/lists/SwipeRow'
import { conversations } from '../models/KitConversationViewModel'

/** Keeps a conversation at the top of the list, or no longer. */
export const pinning = ({ conversationID, isPinned }: Conversation): SwipeAction => ({
  label: isPinned ? '取消置顶' : '置顶',
  background: 'var(--blue)',
  onAction: () => conversations.pinConversation(conversationID, !isPinned),
})
