import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/arrow-line-down-bold'
import UpIcon from '~icons/ph/arrow-line-up-bold'
import { MentionType } from '../../../platform/chat'
import { useChat } from '../ChatContext'
import styles from './JumpButton.module.css'

/** A button that jumps to mentions, unread messages or the newest messages while they are not visible. */
export const JumpButton = observer(function JumpButton() {
  const { history, jumps, readMarks, showLatest } = useChat().model
  const { newMessageCount, position } = readMarks
  const { mentions, unreadCount } = jumps
  const [mention] = mentions
  if (mention) {
    const text = mention.atType === MentionType.me ? `有${mentions.length}条@我消息` : '@所有人'
    return <FloatingButton isUp isLate text={text} onTap={jumps.toNextMention} />
  }
  if (unreadCount > 0) return <FloatingButton isUp isAtTop text={`${unreadCount}条未读消息`} onTap={jumps.toUnread} />
  if (newMessageCount > 0) return <FloatingButton text={`${newMessageCount}条新消息`} onTap={showLatest} />
  if (history.hasNewer || position === 'awayTwoScreen') return <FloatingButton text="回到最新位置" onTap={showLatest} />
  return null
})

interface FloatingButtonProps {
  text: string
  isUp?: boolean
  isAtTop?: boolean
  /** Delays the button, so that it does not flash for a mention that is already visible. */
  isLate?: boolean
  onTap: () => void
}

function FloatingButton({ text, isUp, isAtTop, isLate, onTap }: FloatingButtonProps) {
  return (
    <button type="button" className={`${styles.tongue} ${isAtTop ? styles.top : ''} ${isLate ? styles.late : ''}`} onClick={onTap}>
      {isUp ? <UpIcon /> : <DownIcon />}
      {text}
    </button>
  )
}
