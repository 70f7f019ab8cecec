import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import SilentIcon from '~icons/ph/bell-slash'
import { type Conversation, RecvOpt } from '../../platform/chat'
import { UnreadBadge } from '../../ui/Badge'
import { getTimeStringForChat } from '../core/timeTexts'
import { isWide } from '../core/wideLayout'
import { EmojiText } from '../emoji/EmojiText'
import { friends } from '../models/KitFriendshipViewModel'
import { selectedConversation } from '../models/selectedConversation'
import { Avatar } from '../widgets/Avatar'
import styles from './KitConversationItem.module.css'
import { KitLastMsg } from './KitLastMsg'
import { showConversationMenu } from './showConversationMenu'

interface KitConversationItemProps {
  conversation: Conversation
  onTap: () => void
  /** Replaces the default text of the last message. */
  lastMessage?: ReactNode
  joinRequestCount: number
}

/** A row of the conversation list: name, last message and unread count. */
export const KitConversationItem = observer(function KitConversationItem(props: KitConversationItemProps) {
  const { conversation, onTap, lastMessage, joinRequestCount } = props
  const { conversationID, userID, faceUrl, type, showName, unreadCount, recvOpt, draftText, draftTimestamp, isPinned } = conversation
  const isSilent = recvOpt !== RecvOpt.notify
  return (
    <button
      type="button"
      className={styles.item}
      data-wide={isWide || undefined}
      data-pinned={isPinned || undefined}
      data-selected={(isWide && selectedConversation.id === conversationID) || undefined}
      onClick={() => {
        selectedConversation.id = conversationID
        onTap()
      }}
      onContextMenu={(event) => {
        if (!isWide) return
        event.preventDefault()
        showConversationMenu(conversation, { x: event.clientX, y: event.clientY })
      }}
    >
      <span className={styles.picture}>
        <Avatar faceUrl={faceUrl} type={type} size={isWide ? 40 : 44} onlineStatus={userID ? friends.statusOf(userID) : undefined} />
        {isSilent && unreadCount > 0 ? (
          <span className={styles.dot} role="img" aria-label="有新消息" />
        ) : (
          <UnreadBadge className={styles.unread} count={unreadCount} />
        )}
      </span>
      <span className={styles.texts}>
        <span className={styles.line}>
          <span className={styles.name}>{showName}</span>
          <span className={styles.time}>{getTimeStringForChat(draftTimestamp || (conversation.lastMessage?.timestamp ?? 0))}</span>
        </span>
        <span className={styles.line}>
          <span className={styles.last}>
            {draftText ? (
              <>
                <span className={styles.mark}>[草稿] </span>
                <EmojiText text={draftText} />
              </>
            ) : (
              lastMessage || <KitLastMsg conversation={conversation} />
            )}
          </span>
          {joinRequestCount > 0 && <span className={styles.requests}>{joinRequestCount}条申请入群</span>}
          {isSilent && <SilentIcon className={styles.silent} aria-label="免打扰" />}
        </span>
      </span>
    </button>
  )
})
