import type { Message } from '../../../platform/chat'
import { getDisplayName } from '../../core/displayName'
import { Avatar } from '../../widgets/Avatar'
import { useChat } from '../ChatContext'
import { mentionSender } from '../input/mentions'
import { useLongPress } from '../menu/useLongPress'

/** The sender's picture. A tap calls `onTapAvatar`, and a long press in a group mentions the sender in the input. */
export function SenderAvatar({ message }: { message: Message }) {
  const { model, host } = useChat()
  const { isSelf, groupID, sender, faceUrl } = message
  const press = useLongPress(() => !isSelf && groupID && mentionSender(model, message))
  return (
    <button
      type="button"
      aria-label={getDisplayName(message)}
      {...press}
      onMouseDown={(event) => event.preventDefault()} // keeps the focus in the text field, and so the keyboard open
      onClick={(event) => {
        event.stopPropagation()
        host.onTapAvatar?.(sender)
      }}
    >
      <Avatar faceUrl={faceUrl} size={40} />
    </button>
  )
}
