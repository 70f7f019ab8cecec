import { pushNamed } from '../../core/navigator'
import { type Conversation, ConversationType, conversationWith, type Message, singleConversationID, type User } from '../../platform/chat'
import { isConsultation, isInternal } from './groupMarks'

/** Consultation and internal groups have a chat page of their own. */
export const hasConsultPage = (conversation: Pick<Conversation, 'faceUrl'>) => isConsultation(conversation) || isInternal(conversation)

/** Opens the chat, also over another one, and is complete when it has been closed. */
export const openConversation = (selectedConversation: Conversation, { focusMessage }: { focusMessage?: Message } = {}) =>
  pushNamed(hasConsultPage(selectedConversation) ? '/consultGroupChat' : '/chat', {
    args: { selectedConversation, ...(focusMessage && { focusMessage }) },
    preventDuplicates: false,
  })

export const openPrivateChat = ({ userID, nickName }: Pick<User, 'userID' | 'nickName'>) =>
  openConversation(
    conversationWith({ conversationID: singleConversationID(userID), type: ConversationType.single, userID, showName: nickName }),
  )
