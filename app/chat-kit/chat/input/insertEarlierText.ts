import { ChatCode, chat, conversationIDOf, type Message } from '../../../platform/chat'
import { dataOf } from '../../core/responses'
import { readQuote } from '../../models/customData'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { findMentionableMembers, nameInMentions } from './mentions'

/** Inserts the text of an earlier message at the cursor, with its mentions and its quote. */
export async function insertEarlierText(model: KitChatSeparateViewModel, message: Message) {
  const { input, group } = model
  const members = group ? findMentionableMembers('', group) : []
  for (const piece of (message.textElem?.text ?? '').split(/(?=@)/)) {
    const matchingMembers = members.filter((member) => piece.startsWith(`@${nameInMentions(member)}`))
    const mentionedMember = matchingMembers.sort((a, b) => nameInMentions(b).length - nameInMentions(a).length)[0]
    if (mentionedMember) {
      const name = nameInMentions(mentionedMember)
      input.insert('@')
      input.mention(name, mentionedMember.userID)
      input.insert(piece.slice(`@${name}`.length).replace(/^ /, ''))
    } else input.insert(piece)
  }
  const reply = readQuote(message)
  if (!reply) return
  const textAfterInsertion = input.text
  const quoted = chatGlobalModel.messages.get(reply.messageID) ?? (await dataOf(chat.findMessages([reply.messageID])))?.[0]
  if (quoted && input.text.includes(textAfterInsertion)) model.repliedMessage ??= quoted
}

/**
 * Puts a text that the chat service has refused back into the input, unless the user is already writing another one. Returns a
 * function that stops this.
 */
export const restoreRefusedText = (model: KitChatSeparateViewModel) =>
  chat.onMessages({
    outgoing: (message, code) => {
      const isRefused = code === ChatCode.textRefused || code === ChatCode.textRefusedByReview
      const isWriting = model.input.text.trim() || model.repliedMessage
      if (isRefused && message.textElem && conversationIDOf(message) === model.conversationID && !isWriting)
        void insertEarlierText(model, message)
    },
  })
