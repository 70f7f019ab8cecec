import type { Message } from '../../../platform/chat'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/** Names a message's sender in what is being written, as the whole group calls them. */
export function mentionSender({ input }: KitChatSeparateViewModel, { nameCard, nickName, sender }: Message) {
  input.mention(nameCard || nickName || sender, sender)
  input.focus()
}

/** What is written next quotes this message; in a group its sender is told. */
export function replyTo(model: KitChatSeparateViewModel, message: Message) {
  model.repliedMessage = message
  if (message.groupID && !message.isSelf) mentionSender(model, message)
  else model.input.focus()
}
