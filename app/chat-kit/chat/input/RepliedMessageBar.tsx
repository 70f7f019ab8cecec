import { observer } from 'mobx-react-lite'
import ClearIcon from '~icons/ph/x-circle-fill'
import { useMoveFocusOnUnmount } from '../../../core/pages/focus'
import type { Message } from '../../../platform/chat'
import { getDisplayName } from '../../core/displayName'
import { isWide } from '../../core/wideLayout'
import { EmojiText } from '../../emoji/EmojiText'
import { getAbstractMessage } from '../../models/messageTexts'
import { useChat } from '../ChatContext'
import styles from './RepliedMessageBar.module.css'

/** The quoted message above the input while the user writes a reply. */
export const RepliedMessageBar = observer(function RepliedMessageBar({ quoted }: { quoted: Message }) {
  const { model } = useChat()
  const cancelReply = () => {
    model.repliedMessage = null
  }
  return (
    <div ref={useMoveFocusOnUnmount()} className={styles.bar} data-wide={isWide || undefined}>
      <p>
        {isWide && '回复 '}
        <b>{getDisplayName(quoted)}</b>: <EmojiText text={getAbstractMessage(quoted)} />
      </p>
      <button type="button" aria-label="取消回复" onMouseDown={(event) => event.preventDefault()} onClick={cancelReply}>
        <ClearIcon />
      </button>
    </div>
  )
})
