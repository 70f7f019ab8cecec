import type { Conversation } from '../../platform/chat'
import type { SwipeAction } from '../../ui/lists/SwipeRow'
import { conversations } from '../models/KitConversationViewModel'

/** The swipe action that pins or unpins a conversation. */
export const createPinAction = ({ conversationID, isPinned }: Conversation): SwipeAction => ({
  label: isPinned ? '取消置顶' : '置顶',
  background: 'var(--blue)',
  onAction: () => conversations.pinConversation(conversationID, !isPinned),
})
