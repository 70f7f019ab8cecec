import BottomIcon from '~icons/ph/align-bottom'
import TopIcon from '~icons/ph/align-top'
import ClearIcon from '~icons/ph/broom'
import DeleteIcon from '~icons/ph/trash'
import type { Conversation } from '../../platform/chat'
import { conversations } from '../models/KitConversationViewModel'
import { showColumnMenu } from '../widgets/showColumnMenu'

/** The context menu of a conversation in the wide layout. */
export function showConversationMenu(conversation: Conversation, position: { x: number; y: number }) {
  const { conversationID, isPinned } = conversation
  return showColumnMenu(
    [
      { label: '清除消息', icon: <ClearIcon />, onClick: () => void conversations.clearHistoryMessage(conversation) },
      {
        label: isPinned ? '取消置顶' : '置顶',
        icon: isPinned ? <BottomIcon /> : <TopIcon />,
        onClick: () => void conversations.pinConversation(conversationID, !isPinned),
      },
      { label: '删除会话', icon: <DeleteIcon />, onClick: () => void conversations.deleteConversation(conversationID) },
    ],
    position,
  )
}
