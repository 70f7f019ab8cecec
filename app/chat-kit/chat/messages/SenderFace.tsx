import type { Message } from '../../../platform/chat'
import { getDisplayName } from '../../core/displayName'
import { Avatar } from '../../widgets/Avatar'
import { useChat } from '../ChatContext'
import { mentionSender } from '../input/mentions'
import { useLongPress } from '../menu/useLongPress'

/** A tap shows who it is; in a group, a longer one names the person in what is being written. */
export function SenderFace({ message }: { message: Message }) {
  const { model, host } = useChat()
  const { isSelf, groupID, sender, faceUrl } = message
  const press = useLongPress(() => !isSelf && groupID && mentionSender(model, message))
  return (
    <button
      type="button"
      aria-label={getDisplayName(message)}
      {...press}
      onMouseDown={(event) => event.preventDefault()} // the keyboard stays with the text
      onClick={(event) => {
        event.stopPropagation()
        host.onTapAvatar?.(sender)
      }}
    >
      <Avatar faceUrl={faceUrl} size={40} />
    </button>
  )
}
