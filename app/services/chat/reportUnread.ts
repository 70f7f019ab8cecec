import { QLYNetwork } from '../../core/requests/QLYNetwork'
import type { Conversation } from '../../platform/chat'
import { any } from '../../records/mapping'

const androidApp = 2

/** Reports to the back end how many messages were unread when the user opened a conversation. */
export async function reportUnread({ groupID, userID, unreadCount, lastMessage }: Conversation) {
  if (unreadCount === 0) return
  const params = {
    conversationId: groupID ? `GROUP${groupID}` : `C2C${userID}`,
    messageId: lastMessage?.msgID ?? null,
    unread: unreadCount,
    conversationType: groupID ? 'Group' : 'C2c',
    lastMsgTime: lastMessage?.timestamp ?? null,
    lastMsgSeq: lastMessage?.seq ?? null,
    platform: androidApp,
  }
  await QLYNetwork.request(any, '/appapi/groupMsg/addUnreadRecord', { method: 'post', params, isChange: true })
}
