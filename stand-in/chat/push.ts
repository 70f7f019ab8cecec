import type { OfflinePushInfo, PushCalls, PushMessage } from '../../app/platform/chat/protocol'
import type { Account, ChatState } from './state'

/**
 * Reaches those who are not looking: through the app where it still runs, else through the phone maker's push. The title is
 * what they call the chat, and no sender's to choose.
 */
export function handOver(state: ChatState, account: Account, title: string, info: OfflinePushInfo) {
  const { desc, ext, androidSound, androidOPPOChannelID } = info
  const push: PushMessage = { title, desc, ext, androidSound, androidOPPOChannelID }
  if (!account.push.token) return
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
