import { ElemType, type Message } from '../../../platform/chat'
import type { ChatHost } from '../ChatContext'

/** Some messages are only marks for the app, which draws nothing in their place. */
export function takesRoom(message: Message, { groupTipsBuilder, rowBuilder }: ChatHost): boolean {
  if (message.elemType !== ElemType.groupTips) return rowBuilder?.(message, null) !== false
  return message.groupTipsElem !== undefined && groupTipsBuilder?.(message) !== false
}
