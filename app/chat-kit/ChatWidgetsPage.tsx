import { useState } from 'react'
import SearchIcon from '~icons/ph/magnifying-glass'
import GroupIcon from '~icons/ph/users-three'
import { BasePage } from '../core/BasePage'
import { useRoute } from '../core/NavigatorView'
import { pushNamed } from '../core/navigator'
import { showTextToast } from '../core/toast'
import {
  type Conversation,
  ConversationType,
  conversationWith,
  groupConversationID,
  type Message,
  singleConversationID,
} from '../platform/chat'
import { NoDataWidget } from '../ui/lists/NoDataWidget'
import styles from './ChatWidgetsPage.module.css'
import type { ChatHost } from './chat/ChatContext'
import { KitChatPage } from './chat/KitChatPage'
import { KitConversation } from './conversations/KitConversation'
import { isWide } from './core/screenForm'
import { KitChatSeparateViewModel } from './models/KitChatSeparateViewModel'
import { conversations } from './models/KitConversationViewModel'
import { KitSearchMsgDetail } from './search/KitSearchMsgDetail'

interface Arguments {
  /** As a list of conversations has it. */
  conversation?: Conversation
  userID?: string
  groupID?: string
  focusMessage?: Message
}

function conversationOf({ conversation, userID, groupID }: Arguments): Conversation {
  if (conversation) return conversation
  return groupID
    ? conversationWith({ conversationID: groupConversationID(groupID), type: ConversationType.group, groupID, showName: groupID })
    : conversationWith({ conversationID: singleConversationID(userID!), type: ConversationType.single, userID: userID!, showName: userID! })
}

const host: ChatHost = {
  showEvidenceBtn: true,
  async saveEvidenceClick(messages) {
    showTextToast(`已选${messages.length}条消息`)
    return true
  },
}

const modelOf = (args: Arguments) => new KitChatSeparateViewModel(conversationOf(args), { customData: () => '{}' }, args.focusMessage)

/** For development: a chat with nothing of the app around it. */
export function PlainChatPage() {
  const { args } = useRoute<Arguments>()
  const [model] = useState(() => modelOf(args))
  const { conversation } = model
  const { groupID } = conversation
  const right = (
    <>
      {groupID && (
        <button
          type="button"
          className={styles.button}
          aria-label="群资料"
          onClick={() => void pushNamed('/plainGroup', { args: { groupID } })}
        >
          <GroupIcon />
        </button>
      )}
      <button
        type="button"
        className={styles.button}
        aria-label="查找聊天记录"
        onClick={() => void pushNamed('/plainSearch', { args: { conversation } })}
      >
        <SearchIcon />
      </button>
    </>
  )
  return <KitChatPage model={model} host={host} right={right} />
}

/** For development: all conversations. On a wide screen the chosen one shows beside them. */
export function PlainConversationsPage() {
  const [model, setModel] = useState<KitChatSeparateViewModel | null>(null)
  const open = (conversation: Conversation) =>
    isWide ? setModel(modelOf({ conversation })) : void pushNamed('/plainChat', { args: { conversation } })
  return (
    <BasePage title="会话" fillsWindow={isWide}>
      <div className={styles.columns}>
        <div className={styles.conversations}>
          <KitConversation
            onConversationTap={open}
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
        </div>
        {model && (
          <div className={styles.chat}>
            <KitChatPage model={model} host={host} showBack={false} barBackground="white" barColor="black" />
          </div>
        )}
      </div>
    </BasePage>
  )
}

/** For development: looks for what was said in a conversation. */
export function PlainSearchPage() {
  const { args } = useRoute<Arguments>()
  return (
    <BasePage title="聊天记录">
      <KitSearchMsgDetail
        conversation={conversationOf(args)}
        onTap={(conversation, focusMessage) =>
          void pushNamed('/plainChat', { args: { conversation, focusMessage }, preventDuplicates: false })
        }
      />
    </BasePage>
  )
}
