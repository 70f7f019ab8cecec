import { mayUse } from '../../core/account/mayUse'
import { type Conversation, ConversationType, chat, RecvOpt, singleConversationID, systemAccount } from '../../platform/chat'

const pageSize = 500

/** Whose chats the user has a tab for. */
export const listedChats = () => ({ groups: mayUse('group_chat'), people: mayUse('private_chat') })

/** How many unread messages the user can get to; notices of the system don't count. Null where the service does not tell. */
export async function unreadForTabs(): Promise<number | null> {
  const { groups, people } = listedChats()
  if (groups !== people) return unreadOf(groups ? ConversationType.group : ConversationType.single)
  if (!groups) return 0
  const [total, notices] = await Promise.all([chat.getTotalUnreadCount(), chat.getConversation(noticesID)])
  return total.data === null || !notices.data ? null : Math.max(0, total.data - notices.data.unreadCount)
}
const noticesID = singleConversationID(systemAccount)

/** The conversations as the service has last told of them. */
const known = new Map<string, Conversation>()
const take = (list: Conversation[]) => {
  for (const conversation of list) known.set(conversation.conversationID, conversation)
}
const forget = () => known.clear()
chat.onConversations({ new: take, changed: take, syncFinished: forget })
chat.onSession({ accountChanged: forget })

const countIn = (conversations: Conversation[]) =>
  conversations.reduce((sum, { recvOpt, unreadCount }) => sum + (recvOpt === RecvOpt.notify ? unreadCount : 0), 0)

/** The list is long: it is read only where what is known does not add up. */
async function unreadOf(kind: ConversationType): Promise<number | null> {
  const { data: total } = await chat.getTotalUnreadCount()
  if (total === null) return null
  if (countIn([...known.values()]) !== total) {
    forget()
    let nextSeq = '0'
    do {
      const { data: page } = await chat.getConversationList(nextSeq, pageSize)
      if (!page) return null
      take(page.list)
      nextSeq = page.nextSeq
    } while (nextSeq !== '0')
  }
  return countIn([...known.values()].filter(({ type, conversationID }) => type === kind && conversationID !== noticesID))
}
