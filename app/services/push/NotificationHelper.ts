import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd } from '../../core/events'
import { pushNamed } from '../../core/pages/navigator'
import { type NotificationTap, notifications } from '../../platform/notifications'

const channel = { id: 'chatsale', name: '消息推送', description: '推送通知消息', badge: true, sound: true, vibration: true }

/** The payload is the notification's own URL, so that a tap opens the right page even if newer notifications have arrived. */
function openNotification({ kind, payload: url }: NotificationTap) {
  if (kind === 'action' || !StorageManager.isLoggedIn) return
  if (url) void pushNamed('/webView', { args: { url }, preventDuplicates: false })
  else void pushNamed('/announcement')
}

/** The app's own notifications. A new one replaces the last. */
export const NotificationHelper = {
  async initialize() {
    await notifications.createChannel(channel)
    await notifications.init(openNotification)
    AccountEnd.on(() => void notifications.clearAll())
  },

  /** Does nothing if `body` or `title` is missing. A tap opens `url` or, without one, the announcements. */
  async showNotification(body: string | undefined, title: string | undefined, { url = '' } = {}) {
    if (body && title) await notifications.show({ id: 1, title, body, channel: channel.id, payload: url })
  },
}
