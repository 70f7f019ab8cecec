import { mayUse } from '../../core/account/mayUse'
import { ConversationType, chat, RecvOpt, singleConversationID, systemAccount } from '../../platform/chat'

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

async function unreadOf(kind: ConversationType): Promise<number | null> {
  let unread = 0
  let nextSeq = '0'
  do {
    const { data: page } = await chat.getConversationList(nextSeq, pageSize)
    if (!page) return null
    for (const { type, conversationID, recvOpt, unreadCount } of page.list)
      if (type === kind && conversationID !== noticesID && recvOpt === RecvOpt.notify) unread += unreadCount
    nextSeq = page.nextSeq
  } while (nextSeq !== '0')
  return unread
}
