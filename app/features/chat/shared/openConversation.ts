import { dataOf } from '../../../chat-kit/core/responses'
import { pushNamed } from '../../../core/pages/navigator'
import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { type Conversation, chat, type Message, newSingleConversation, type User } from '../../../platform/chat'
import { isConsultation, isInternal } from './groupMarks'

/** Consultation and internal groups have a chat page of their own. */
export const hasConsultPage = (conversation: Pick<Conversation, 'faceUrl'>) => isConsultation(conversation) || isInternal(conversation)

export type ChatPageName = '/chat' | '/consultGroupChat'

interface OpenOptions {
  /** The chat opens at this message. */
  focusMessage?: Message
  /** By default, the page for this kind of conversation. */
  page?: ChatPageName
}

/** Opens the chat, even if another chat is open. Resolves when it closes. */
export const openConversation = (selectedConversation: Conversation, { focusMessage, page }: OpenOptions = {}) =>
  pushNamed(page ?? (hasConsultPage(selectedConversation) ? '/consultGroupChat' : '/chat'), {
    args: { selectedConversation, ...(focusMessage && { focusMessage }) },
    preventDuplicates: false,
  })

/**
 * Reads a conversation from the chat service, because a card or notification may contain a wrong name or picture. The picture
 * decides which chat page opens.
 */
export const readConversation = async (fallback: Conversation) =>
  (await showLoadingDuring(dataOf(chat.getConversation(fallback.conversationID)))) ?? fallback

export const openPrivateChat = ({ userID, nickName }: Pick<User, 'userID' | 'nickName'>) =>
  openConversation(newSingleConversation(userID, { showName: nickName }))
