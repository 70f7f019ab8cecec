import { useState } from 'react'
import { BasePage } from '../../core/pages/BasePage'
import { pushNamed } from '../../core/pages/navigator'
import type { Conversation } from '../../platform/chat'
import { NoDataWidget } from '../../ui/lists/NoDataWidget'
import { KitChatPage } from '../chat/KitChatPage'
import { KitConversation } from '../conversations/KitConversation'
import { isWide } from '../core/wideLayout'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import { conversations } from '../models/KitConversationViewModel'
import styles from './PlainConversationsPage.module.css'
import { createPlainChatModel, plainHost } from './plainChat'

/** For development: all conversations. In the wide layout, the selected chat is shown beside them. */
export function PlainConversationsPage() {
  const [model, setModel] = useState<KitChatSeparateViewModel | null>(null)
  const openChat = (conversation: Conversation) =>
    isWide ? setModel(createPlainChatModel({ conversation })) : void pushNamed('/plainChat', { args: { conversation } })
  return (
    <BasePage title="会话" fillsWindow={isWide}>
      <div className={styles.columns}>
        <div className={styles.conversations}>
          <KitConversation
            onConversationTap={openChat}
            slideActions={({ conversationID, isPinned }) => [
              {
                label: isPinned ? '取消置顶' : '置顶',
                background: 'var(--orange)',
                onAction: () => conversations.pinConversation(conversationID, !isPinned),
              },
              { label: '删除', background: 'var(--red)', onAction: () => conversations.deleteConversation(conversationID) },
            ]}
            empty={<NoDataWidget text="暂无会话" />}
          />
        </div>
        {model && (
          <div className={styles.chat}>
            <KitChatPage model={model} host={plainHost} showBack={false} barBackground="white" barColor="black" />
          </div>
        )}
      </div>
    </BasePage>
  )
}
