import { navigator } from '../../../core/pages/navigator'
import type { Conversation, Message } from '../../../platform/chat'
import { isWide } from '../../core/wideLayout'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { showPopupWindow } from '../../widgets/showPopupWindow'
import { ForwardMessageScreen } from './ForwardMessageScreen'
import { ForwardWindow } from './ForwardWindow'
import { forwardMessages } from './forwardMessages'

/** Lets the user choose conversations, and forwards the messages to them, either one by one or merged into one. */
export async function showForwardScreen(model: KitChatSeparateViewModel, messages: Message[], isMerged = false) {
  const chooser = isWide
    ? showPopupWindow<Conversation[]>((close) => <ForwardWindow onSend={close} />, { title: '转发', width: '50vw', height: '80vh' })
    : navigator.show<Conversation[]>(<ForwardMessageScreen />, { name: '/forwardMessage' })
  const receivers = await chooser.closed
  model.updateMultiSelectStatus(false)
  if (receivers?.length) await forwardMessages(model, messages, receivers, isMerged)
}
