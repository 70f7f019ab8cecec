import { ElemType, type Message } from '../../../platform/chat'
import { Bubble } from './Bubble'
import { messageElements } from './messageElements'

/** Draws the content of a message by its type. */
export function MessageElement({ message }: { message: Message }) {
  const Element = messageElements[message.elemType]
  if (Element) return <Element message={message} />
  return <Bubble isSelf={message.isSelf}>{message.elemType === ElemType.location ? '[位置]' : '[未知消息]'}</Bubble>
}
