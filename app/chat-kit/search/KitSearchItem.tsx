import type { Message } from '../../platform/chat'
import { lastMessageText } from '../conversations/lastMessageText'
import { getTimeForMessage } from '../core/timeTexts'
import { isWide } from '../core/wideLayout'
import { Avatar } from '../widgets/Avatar'
import styles from './KitSearchItem.module.css'
import { SearchExcerpt } from './SearchExcerpt'

interface KitSearchItemProps {
  message: Message
  keyword: string
  onTap: () => void
}

/** A search result: the sender of a message, and its text around the keyword. */
export function KitSearchItem({ message, keyword, onTap }: KitSearchItemProps) {
  const { faceUrl, nickName, sender, timestamp } = message
  return (
    <button type="button" className={styles.item} data-wide={isWide || undefined} onClick={onTap}>
      <Avatar faceUrl={faceUrl} size={isWide ? 30 : 40} />
      <span className={styles.texts}>
        <span className={styles.line}>
          <span className={styles.title}>{nickName || sender}</span>
          {isWide && <span className={styles.time}>{getTimeForMessage(timestamp)}</span>}
        </span>
        <span className={styles.text}>
          <SearchExcerpt text={lastMessageText(message)} keyword={keyword} />
        </span>
      </span>
    </button>
  )
}
