import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/answers'
import { pageSize } from './History'

interface ReadChat {
  /** The number of the newest message that the user has seen. */
  seen: number
  mark(): void
}

/** Chats that were read while the service was out of reach. */
const unmarked = new Map<string, ReadChat>()

account.begin(() => unmarked.clear())
chat.onSession({ connected: () => void markNow() })

/** Marks a chat as read once the service is there again, unless something has come by then that the user has not seen. */
export const markLater = (conversationID: string, read: ReadChat) => void unmarked.set(conversationID, read)

async function markNow() {
  const chats = [...unmarked]
  unmarked.clear()
  for (const [conversationID, { seen, mark }] of chats) {
    const { userID, groupID } = (await dataOf(chat.getConversation(conversationID))) ?? {}
    const whose = groupID ? { groupID } : { userID: userID ?? '' }
    const newest = await dataOf(chat.getHistoryMessageList({ ...whose, count: pageSize, direction: 'older', source: 'cloud' }))
    // The user's own answer may stand behind it.
    if (newest?.messageList.every(({ isSelf, seq }) => isSelf || Number(seq) <= seen)) mark()
  }
}
