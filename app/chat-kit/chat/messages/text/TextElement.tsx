import type { Message } from '../../../../platform/chat'
import { readQuote } from '../../../models/customData'
import { Bubble } from '../Bubble'
import { ReplyElement } from '../reply/ReplyElement'
import { LinkText } from './LinkText'

export function TextElement({ message }: { message: Message }) {
  const text = <LinkText text={message.textElem?.text ?? ''} />
  const reply = readQuote(message)
  if (!reply) return <Bubble isSelf={message.isSelf}>{text}</Bubble>
  return (
    <ReplyElement reply={reply} isSelf={message.isSelf}>
      {text}
    </ReplyElement>
  )
}
