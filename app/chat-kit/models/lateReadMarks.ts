import { chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/answers'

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
    const conversation = await dataOf(chat.getConversation(conversationID))
    if (Number(conversation?.lastMessage?.seq) === seen) mark()
  }
}
