import AddIcon from '~icons/ph/plus-circle'
import CancelIcon from '~icons/ph/x-circle'
import { isWide } from '../../core/screenForm'
import { messageReactionEmojiData } from './emojis'
import styles from './KitMessageReactionEmojiSelectPanel.module.css'
import { ReactionEmoji } from './ReactionEmoji'

/** What fits on a line beside the button that shows all. */
const firstEmoji = messageReactionEmojiData.slice(0, 6)

interface EmojiSelectPanelProps {
  /** All emoji are shown, not only a line of them. */
  isExpanded: boolean
  onToggleExpanded: (isExpanded: boolean) => void
  onSelectEmoji: (code: number) => void
}

/** The emoji that a message can be answered with. */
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
