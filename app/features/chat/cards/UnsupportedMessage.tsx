import { Bubble } from '../../../chat-kit/chat/messages/Bubble'
import type { Message } from '../../../platform/chat'

/** Placeholder for a custom message that the app can't show. */
export const UnsupportedMessage = ({ isSelf }: Message) => <Bubble isSelf={isSelf}>[自定义消息]</Bubble>
