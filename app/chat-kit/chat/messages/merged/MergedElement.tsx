import type { Message } from '../../../../platform/chat'
import { EmojiText } from '../../../emoji/EmojiText'
import { useChat } from '../../ChatContext'
import lit from '../lit.module.css'
import styles from './MergedElement.module.css'
import { showMergedMessages } from './showMergedMessages'

const shownLines = 4

/** A card for several messages that were forwarded as one. A tap opens them. */
export function MergedElement({ message }: { message: Message }) {
  const chat = useChat()
  const { title = '', abstractList = [] } = message.mergerElem ?? {}
  return (
    <button
      type="button"
      className={`${styles.card} ${lit.lit} ${message.isSelf ? styles.own : ''}`}
      onClick={() => message.msgID && showMergedMessages(chat, message.msgID)}
    >
      <span className={styles.title}>{title}</span>
      {abstractList.slice(0, shownLines).map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same line can appear twice
        <span key={index} className={styles.line}>
          <EmojiText text={line} />
        </span>
      ))}
      <span className={styles.caption}>聊天记录</span>
    </button>
  )
}
