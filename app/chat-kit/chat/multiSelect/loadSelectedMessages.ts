import { showErrorToast } from '../../../core/pages/toast'
import { chat, type Message, MessageStatus } from '../../../platform/chat'
import { succeededOrShowError } from '../../core/responses'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/**
 * Returns the selected messages that were not revoked. Loads those that are no longer in memory because the user has jumped to
 * another part of the history. Returns false after a failure, or if no message is left, and shows a toast.
 */
export async function loadSelectedMessages({ selectedIDs }: KitChatSeparateViewModel): Promise<Message[] | false> {
  const byId = new Map(chatGlobalModel.messages)
  const msgIDs = [...selectedIDs]
  const missingIDs = msgIDs.filter((id) => !byId.has(id))
  if (missingIDs.length) {
    const response = await chat.findMessages(missingIDs)
    if (!succeededOrShowError(response)) return false
    for (const message of response.data ?? []) byId.set(message.msgID, message)
  }
  const messages = msgIDs.flatMap((id) => byId.get(id) ?? []).filter(({ status }) => status !== MessageStatus.revoked)
  return messages.length > 0 ? messages : showErrorToast('所选消息已被撤回或删除')
}
