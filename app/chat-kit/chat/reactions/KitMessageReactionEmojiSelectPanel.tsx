import AddIcon from '~icons/ph/plus-circle'
import CancelIcon from '~icons/ph/x-circle'
import { isWide } from '../../core/wideLayout'
import { messageReactionEmojiData } from './emojis'
import styles from './KitMessageReactionEmojiSelectPanel.module.css'
import { ReactionEmoji } from './ReactionEmoji'

/** The emoji that are shown at first. They fit in one row, together with the button that shows all emoji. */
const firstEmoji = messageReactionEmojiData.slice(0, 6)

interface EmojiSelectPanelProps {
  /** Whether all emoji are shown instead of one row. */
  isExpanded: boolean
  onToggleExpanded: (isExpanded: boolean) => void
  onSelectEmoji: (code: number) => void
}

export function KitMessageReactionEmojiSelectPanel({ isExpanded, onToggleExpanded, onSelectEmoji }: EmojiSelectPanelProps) {
  return (
    <div className={styles.panel}>
      {!isWide && (
        <button type="button" aria-label={isExpanded ? '收起表情' : '更多表情'} onClick={() => onToggleExpanded(!isExpanded)}>
          {isExpanded ? <CancelIcon className={styles.toggle} /> : <AddIcon className={styles.toggle} />}
        </button>
      )}
      {(isExpanded ? messageReactionEmojiData : firstEmoji).map((code) => (
        <button key={code} type="button" onClick={() => onSelectEmoji(code)}>
          <ReactionEmoji code={code} />
        </button>
      ))}
    </div>
  )
}
