import type { Message } from '../../../../platform/chat'
import { useChat } from '../../ChatContext'
import { Bubble } from '../Bubble'

/** A custom message. The chat kit shows only a placeholder unless the app draws it. */
export function CustomElement({ message }: { message: Message }) {
  const { host, isMerged } = useChat()
  return host.customMessageBuilder?.(message) ?? <Bubble isSelf={message.isSelf}>{isMerged ? '[自定义]' : '自定义消息'}</Bubble>
}
