import { showTextToast } from '../../../core/toast'
import type { Message } from '../../../platform/chat'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/** Lets the user choose who else gets a message. */
export function forwardMessage(_model: KitChatSeparateViewModel, _message: Message) {
  showTextToast('暂未开放')
}
