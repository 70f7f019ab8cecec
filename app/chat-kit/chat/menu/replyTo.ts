import type { Message } from '../../../platform/chat'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { mentionSender } from '../input/mentions'

/** What is written next quotes this message; in a group its sender is told. */
export function replyTo(model: KitChatSeparateViewModel, message: Message) {
  model.repliedMessage = message
  if (message.groupID && !message.isSelf) mentionSender(model, message)
  else model.input.focus()
}
