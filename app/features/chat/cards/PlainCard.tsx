import { Bubble } from '../../../chat-kit/chat/messages/Bubble'
import type { Message } from '../../../platform/chat'

/** Stands in for a message that the app can't draw. */
export const PlainCard = ({ isSelf }: Message) => <Bubble isSelf={isSelf}>[自定义消息]</Bubble>
