import type { Message } from '../../../../platform/chat'
import { useChat } from '../../ChatContext'
import { Bubble } from '../Bubble'

/** What only the app knows how to draw. */
export function CustomElement({ message }: { message: Message }) {
  const { host } = useChat()
  return host.customMessageBuilder?.(message) ?? <Bubble isSelf={message.isSelf}>自定义消息</Bubble>
}
