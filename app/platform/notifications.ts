import { NotificationTray } from './serviceWorker/NotificationTray'
import { Signal } from './signal'

export interface NotificationTap {
  kind: 'notification' | 'action'
  actionId: string
  payload: string | null
  input: string | null
}

interface Channel {
  id: string
  name: string
  description: string
  badge: boolean
  sound: boolean
  vibration: boolean
}

export const notificationTaps = new Signal<NotificationTap>()

const tray = new NotificationTray('notifications')
const channels = new Map<string, Channel>()
let removeHandler = () => {}

/** All notifications except those that `chatPush` shows for chat messages. */
export const notifications = {
  /** `onTap` replaces an earlier handler, and is also called for a tap that started the app. */
  async init(onTap: (tap: NotificationTap) => void) {
    removeHandler()
    removeHandler = notificationTaps.on(onTap)
    await tray.onTap(({ actionId, payload }) =>
      notificationTaps.fire({ kind: actionId ? 'action' : 'notification', actionId, payload, input: null }),
    )
  },

  async createChannel(channel: Channel) {
    channels.set(channel.id, channel)
  },

  /** `payload` is passed to the `onTap` handler. */
  async show({ id, title, body, channel, payload }: { id: number; title: string; body: string; channel: string; payload?: string }) {
    const { sound = true, vibration = true } = channels.get(channel) ?? {}
    await tray.show({ tag: String(id), title, body, payload, isSilent: !sound, vibrate: vibration })
  },

  clearAll: () => tray.clear(),
}
