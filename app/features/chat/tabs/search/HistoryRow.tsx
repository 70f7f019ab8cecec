import MoreIcon from '~icons/ph/caret-right'
import { Avatar } from '../../../../chat-kit/widgets/Avatar'
import type { ConversationType } from '../../../../platform/chat'
import styles from './HistoryRow.module.css'

interface HistoryRowProps {
  type: ConversationType
  avatar: string | null
  name: string | null
  count: number | null
  onTap: () => void
}

/** A chat in which something was found, and how often. */
export const HistoryRow = ({ type, avatar, name, count, onTap }: HistoryRowProps) => (
  <button type="button" className={styles.row} onClick={onTap}>
    <Avatar faceUrl={avatar} type={type} size={44} />
    <span className={styles.texts}>
      <span className={styles.name}>{name}</span>
      <span className={styles.count}>有{count ?? 0}条相关聊天记录</span>
    </span>
    <MoreIcon className={styles.more} />
  </button>
)
