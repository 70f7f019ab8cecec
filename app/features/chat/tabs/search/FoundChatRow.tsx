import MoreIcon from '~icons/ph/caret-right'
import { PersonRow } from '../../../../chat-kit/widgets/PersonRow'
import type { ConversationType } from '../../../../platform/chat'

interface FoundChatRowProps {
  type: ConversationType
  avatar: string | null
  name: string | null
  count: number | null
  onTap: () => void
}

/** A chat, with the number of messages that match the search. */
export const FoundChatRow = ({ type, avatar, name, count, onTap }: FoundChatRowProps) => (
  <PersonRow faceUrl={avatar} type={type} name={name} after={<MoreIcon />} onTap={onTap}>
    有{count ?? 0}条相关聊天记录
  </PersonRow>
)
