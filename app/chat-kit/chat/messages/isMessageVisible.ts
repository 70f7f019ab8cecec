import { ElemType, type Message } from '../../../platform/chat'
import type { ChatHost } from '../ChatContext'

/** Whether a message is drawn at all. Some messages only contain data for the app. */
export function isMessageVisible(message: Message, { groupTipsBuilder, rowBuilder }: ChatHost): boolean {
  if (message.elemType !== ElemType.groupTips) return rowBuilder?.(message, null) !== false
  return message.groupTipsElem !== undefined && groupTipsBuilder?.(message) !== false
}
