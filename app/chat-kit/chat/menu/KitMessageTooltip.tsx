import { useState } from 'react'
import { ElemType, type Message } from '../../../platform/chat'
import { isWide } from '../../core/wideLayout'
import { useChat } from '../ChatContext'
import { KitMessageReactionEmojiSelectPanel } from '../reactions/KitMessageReactionEmojiSelectPanel'
import { toggleReaction } from '../reactions/reactions'
import styles from './KitMessageTooltip.module.css'
import { menuItemsFor } from './menuItems'

/** What a menu contains. A long press on a message opens a menu with all, and `HoverBar` opens either the reactions or the actions. */
export type MenuContent = 'all' | 'reactions' | 'actions'

interface KitMessageTooltipProps {
  message: Message
  content: MenuContent
  /** Whether the emoji are above or below the actions: on the side that is next to the message. */
  emoji: 'above' | 'below'
  onCloseTooltip: () => void
}

/** The menu of a message, with actions and emoji reactions. */
export function KitMessageTooltip({ message, content, emoji, onCloseTooltip }: KitMessageTooltipProps) {
  const { model, host } = useChat()
  const [isEmojiPanelExpanded, setIsEmojiPanelExpanded] = useState(content === 'reactions')
  const closeAnd = (act: () => void) => () => {
    onCloseTooltip()
    act()
  }
  const [items] = useState(() => menuItemsFor(message, model))
  return (
    <div className={styles.menu} data-emoji={emoji} data-wide={isWide || undefined}>
      {content !== 'actions' && message.elemType !== ElemType.custom && (
        <div className={styles.emoji}>
          <KitMessageReactionEmojiSelectPanel
            isExpanded={isEmojiPanelExpanded}
            onToggleExpanded={setIsEmojiPanelExpanded}
            onSelectEmoji={(code) => closeAnd(() => void toggleReaction(message.msgID, code))()}
          />
        </div>
      )}
      {!isEmojiPanelExpanded && (
        <div className={styles.items} role="menu">
          {items.map(({ caption, Icon, onClick }) => (
            <button key={caption} type="button" role="menuitem" onClick={closeAnd(onClick)}>
              <Icon />
              {caption}
            </button>
          ))}
          {!isWide && host.extraTipsActionItemBuilder?.(message, onCloseTooltip)}
        </div>
      )}
    </div>
  )
}
