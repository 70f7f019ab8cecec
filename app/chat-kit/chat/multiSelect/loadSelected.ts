import { refuse } from '../../../core/pages/toast'
import { chat, type Message, MessageStatus } from '../../../platform/chat'
import { accepted } from '../../core/answers'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'

/**
 * The ticked messages, without those that have been taken back since. Where the user has gone on to another stretch of the
 * history, the others are looked up. The user is told when there is nothing to go on with.
 */
export async function loadSelected({ selectedIDs }: KitChatSeparateViewModel): Promise<Message[] | false> {
  const known = new Map(chatGlobalModel.messages)
  const msgIDs = [...selectedIDs]
  const missing = msgIDs.filter((id) => !known.has(id))
  if (missing.length) {
    const answer = await chat.findMessages(missing)
    if (!accepted(answer)) return false
    for (const message of answer.data ?? []) known.set(message.msgID, message)
  }
  const messages = msgIDs.flatMap((id) => known.get(id) ?? []).filter(({ status }) => status !== MessageStatus.revoked)
  return messages.length > 0 ? messages : refuse('所选消息已被撤回或删除')
}
