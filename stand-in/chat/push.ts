import type { OfflinePushInfo, PushCalls, PushMessage } from '../../app/platform/chat/protocol'
import type { ChatAccount, ChatState, StoredConversation, StoredMessage } from './state'
import { conversationOf } from './views'

/**
 * Notifies a user whose app is not in the foreground: through the app if it is still connected, otherwise by the phone maker's push
 * service. The title is the chat's name in the user's list, because a title from the sender could imitate another user.
 */
export function sendPush(
  state: ChatState,
  account: ChatAccount,
  conversation: StoredConversation,
  { msgID }: StoredMessage,
  { desc, ext, androidSound, androidOPPOChannelID }: OfflinePushInfo,
) {
  if (!account.push.token) return
  const { conversationID, showName: title } = conversationOf(state, account, conversation)
  const push: PushMessage = { msgID, conversationID, title, desc, ext, androidSound, androidOPPOChannelID }
  if (!account.session?.isConnected) state.offlinePushes.fire({ userID: account.user.userID, push })
  else if (!account.push.isForeground) account.session.emit('push', 'received', push)
}

export const pushCalls = (me: ChatAccount): PushCalls => ({
  setOfflineConfig(_businessID, token) {
    me.push.token = token
  },
  setForeground(isForeground) {
    me.push.isForeground = isForeground
  },
})
