import { hasPermission } from '../../core/account/hasPermission'
import { type Conversation, ConversationType, chat, RecvOpt, singleConversationID, systemAccount } from '../../platform/chat'

const pageSize = 500

/** Whether the user has a tab for group chats, and for single chats. */
export const visibleChatTabs = () => ({ groups: hasPermission('group_chat'), people: hasPermission('private_chat') })

/** The number of unread messages in the chats that the user has a tab for, without system notices. Null on failure. */
export async function countUnreadForTabs(): Promise<number | null> {
  const { groups, people } = visibleChatTabs()
  if (groups !== people) return countUnreadOf(groups ? ConversationType.group : ConversationType.single)
  if (!groups) return 0
  const [total, notices] = await Promise.all([chat.getTotalUnreadCount(), chat.getConversation(noticesID)])
  return total.data === null || !notices.data ? null : Math.max(0, total.data - notices.data.unreadCount)
}
const noticesID = singleConversationID(systemAccount)

/** The latest known state of the conversations, by id. */
const knownConversations = new Map<string, Conversation>()
const storeConversations = (list: Conversation[]) => {
  for (const conversation of list) knownConversations.set(conversation.conversationID, conversation)
}
const clearConversations = () => knownConversations.clear()
chat.onConversations({ new: storeConversations, changed: storeConversations, syncFinished: clearConversations })
chat.onSession({ accountChanged: clearConversations })

const sumUnread = (conversations: Conversation[]) =>
  conversations.reduce((sum, { recvOpt, unreadCount }) => sum + (recvOpt === RecvOpt.notify ? unreadCount : 0), 0)

/** The conversation list is long, so it is loaded only if the known unread counts don't add up to the total. */
async function countUnreadOf(kind: ConversationType): Promise<number | null> {
  const { data: total } = await chat.getTotalUnreadCount()
  if (total === null) return null
  if (sumUnread([...knownConversations.values()]) !== total) {
    clearConversations()
    let nextSeq = '0'
    do {
      const { data: page } = await chat.getConversationList(nextSeq, pageSize)
      if (!page) return null
      storeConversations(page.list)
      nextSeq = page.nextSeq
    } while (nextSeq !== '0')
  }
  return sumUnread([...knownConversations.values()].filter(({ type, conversationID }) => type === kind && conversationID !== noticesID))
}
