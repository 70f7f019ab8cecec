import { StorageManager } from '../../core/account/StorageManager'
import { ImEnter } from '../../core/events'
import { removeRouteUntil } from '../../core/pages/navigator'
import { permissionPrompt } from '../../core/running/permissionPrompt'
import { chat, newConversation } from '../../platform/chat'
import { chatPush } from '../../platform/chatPush'
import { readJsonObject } from '../readJsonObject'
import { pushVendors } from './pushVendors'

function openChat({ ext }: { ext: string }) {
  void chatPush.clearNotifications()
  removeRouteUntil('/')
  // Finds the chat by `conversationID` only, because the other ids in `ext` may be the receiver's own.
  const { conversationID, showName } = readJsonObject(ext) ?? {}
  if (!StorageManager.isLoggedIn || !conversationID) return
  ImEnter.fire(newConversation(String(conversationID), { showName: typeof showName === 'string' ? showName : '' }))
}

/** Chat notifications while the app is in the background. */
export const ImPush = {
  /** Called after each login of the user's own account. */
  async initImPush() {
    await chatPush.init(pushVendors, openChat)
    if (!document.hidden) void chatPush.foreground()
    await chatPush.clearNotifications()
    await chatPush.createChannel('chat_sale', '消息推送_sale', '推送新聊天消息')
    await permissionPrompt.during(chatPush.requestPermission())
    if (StorageManager.closeImNotify !== 1) await chatPush.uploadToken(pushVendors)
  },

  /** Logs out, and stops pushes of the account to this phone. */
  async logOut() {
    await chat.unInit(await chatPush.businessId(pushVendors).catch(() => null))
  },

  followLifecycle(isInFront: boolean) {
    if (isInFront) return void chatPush.foreground()
    if (StorageManager.isLoggedIn) void chatPush.background(StorageManager.imUnReadCount)
    void chatPush.setBadge(StorageManager.isLoggedIn ? StorageManager.imUnReadCount : 0)
  },

  clear() {
    void chatPush.setBadge(0)
    void chatPush.clearNotifications()
  },
}
