import { dataOf } from '../../../chat-kit/core/answers'
import { pushNamed } from '../../../core/pages/navigator'
import { waitFor } from '../../../core/pages/waitFor'
import { type Conversation, chat, type Message, newSingleConversation, type User } from '../../../platform/chat'
import { isConsultation, isInternal } from './groupMarks'

/** Consultation and internal groups have a chat page of their own. */
export const hasConsultPage = (conversation: Pick<Conversation, 'faceUrl'>) => isConsultation(conversation) || isInternal(conversation)

export type ChatPageName = '/chat' | '/consultGroupChat'

interface Opening {
  /** Where the chat begins. */
  focusMessage?: Message
  /** By default the conversation's own. */
  page?: ChatPageName
}

/** Opens the chat, also over another one, and is complete when it has been closed. */
export const openConversation = (selectedConversation: Conversation, { focusMessage, page }: Opening = {}) =>
  pushNamed(page ?? (hasConsultPage(selectedConversation) ? '/consultGroupChat' : '/chat'), {
    args: { selectedConversation, ...(focusMessage && { focusMessage }) },
    preventDuplicates: false,
  })

/** What the service knows of a group, and with it its page, counts more than what a card or a notification says. */
export const readConversation = async (told: Conversation) => (await waitFor(dataOf(chat.getConversation(told.conversationID)))) ?? told

export const openPrivateChat = ({ userID, nickName }: Pick<User, 'userID' | 'nickName'>) =>
  openConversation(newSingleConversation(userID, { showName: nickName }))
