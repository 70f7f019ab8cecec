import { ElemType, type Message } from '../../../platform/chat'
import type { ChatHost } from '../ChatContext'

/** Some messages are only marks for the app, which draws nothing in their place. */
export function takesRoom(message: Message, { groupTipsBuilder, rowBuilder }: ChatHost): boolean {
  const drawn = message.elemType === ElemType.groupTips ? groupTipsBuilder?.(message) : rowBuilder?.(message, null)
  return drawn !== false
}
