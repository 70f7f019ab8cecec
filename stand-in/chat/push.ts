import type { OfflinePushInfo, PushCalls, PushMessage } from '../../app/platform/chat/protocol'
import type { Account, ChatState, StoredConversation, StoredMessage } from './state'
import { conversationOf } from './views'

/**
 * Reaches those who are not looking: through the app where it still runs, else through the phone maker's push. The title is
 * what they call the chat, and no sender's to choose.
 */
export function handOver(
  state: ChatState,
  account: Account,
  conversation: StoredConversation,
  { msgID }: StoredMessage,
  { desc, ext, androidSound, androidOPPOChannelID }: OfflinePushInfo,
) {
  if (!account.push.token) return
  const { conversationID, showName: title } = conversationOf(state, account, conversation)
  const push: PushMessage = { msgID, conversationID, title, desc, ext, androidSound, androidOPPOChannelID }
  if (!account.session?.isConnected) state.offlinePushes.fire({ userID: account.user.userID, push })
  else if (!account.push.isForeground) account.session.tell('push', 'received', push)
}

export const pushCalls = (me: Account): PushCalls => ({
  setOfflineConfig(_businessID, token) {
    me.push.token = token
  },
  setForeground(on) {
    me.push.isForeground = on
  },
})
