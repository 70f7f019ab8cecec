import { useState } from 'react'
import { BasePage } from '../core/BasePage'
import { useRoute } from '../core/NavigatorView'
import { pushNamed } from '../core/navigator'
import { type Conversation, ConversationType, conversationWith, groupConversationID, singleConversationID } from '../platform/chat'
import { NoDataWidget } from '../ui/lists/NoDataWidget'
import { KitChatPage } from './chat/KitChatPage'
import { KitConversation } from './conversations/KitConversation'
import { KitChatSeparateViewModel } from './models/KitChatSeparateViewModel'
import { conversations } from './models/KitConversationViewModel'

interface Arguments {
  /** As a list of conversations has it. */
  conversation?: Conversation
  userID?: string
  groupID?: string
}

function conversationOf({ conversation, userID, groupID }: Arguments): Conversation {
  if (conversation) return conversation
  return groupID
    ? conversationWith({ conversationID: groupConversationID(groupID), type: ConversationType.group, groupID, showName: groupID })
    : conversationWith({ conversationID: singleConversationID(userID!), type: ConversationType.single, userID: userID!, showName: userID! })
}

/** For development: a chat with nothing of the app around it. */
export function PlainChatPage() {
  const { args } = useRoute<Arguments>()
  const [model] = useState(() => new KitChatSeparateViewModel(conversationOf(args), { customData: () => '{}' }))
  return <KitChatPage model={model} />
}

/** For development: all conversations. */
export function PlainConversationsPage() {
  return (
    <BasePage title="会话">
      <KitConversation
        onConversationTap={(conversation) => void pushNamed('/plainChat', { args: { conversation } })}
        slideActions={({ conversationID, isPinned }) => [
          {
            label: isPinned ? '取消置顶' : '置顶',
            background: '#ff8a00',
            onAction: () => conversations.pinConversation(conversationID, !isPinned),
          },
          { label: '删除', background: '#fc3335', onAction: () => conversations.deleteConversation(conversationID) },
        ]}
        empty={<NoDataWidget text="暂无会话" />}
      />
    </BasePage>
  )
}
