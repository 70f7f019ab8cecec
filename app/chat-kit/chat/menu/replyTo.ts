import type { Message } from '../../../platform/chat'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { mentionSender } from '../input/mentions'

/** Starts a reply that quotes the message. In a group, it also mentions the sender. */
export function replyTo(model: KitChatSeparateViewModel, message: Message) {
  model.repliedMessage = message
  const isMentioned = model.input.mentionedIDs.includes(message.sender)
  if (message.groupID && !message.isSelf && !isMentioned) mentionSender(model, message)
  else model.input.focus()
}
