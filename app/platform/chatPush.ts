import { chat, ElemType, type Message } from './chat'
import { device } from './device'
import { NotificationTray } from './serviceWorker/NotificationTray'
import { stableId } from './simulation/stableId'

/** The push services of phone makers with which the app is registered. */
export type PushVendors = Partial<Record<Maker, { businessId: number }>>

type Maker = 'huawei' | 'xiaomi' | 'vivo' | 'oppo' | 'honor'

const makerByBrand: Record<string, Maker> = {
  huawei: 'huawei',
  xiaomi: 'xiaomi',
  mi: 'xiaomi',
  redmi: 'xiaomi',
  blackshark: 'xiaomi',
  vivo: 'vivo',
  iqoo: 'vivo',
  oppo: 'oppo',
  oneplus: 'oppo',
  realme: 'oppo',
  honor: 'honor',
}

const pushTexts: Record<ElemType, string> = {
  [ElemType.none]: '',
  [ElemType.text]: '',
  [ElemType.custom]: '自定义消息',
  [ElemType.image]: '图片消息',
  [ElemType.sound]: '语音消息',
  [ElemType.video]: '视频消息',
  [ElemType.file]: '文件消息',
  [ElemType.location]: '位置消息',
  [ElemType.face]: '表情消息',
  [ElemType.groupTips]: '群提示消息',
  [ElemType.merged]: '合并转发消息',
}

/** The text of a message in a notification. */
export const pushTextOf = ({ elemType, textElem }: Message) => textElem?.text ?? pushTexts[elemType] ?? ''

const tray = new NotificationTray('chatPush')
let badgeCount = 0
let unsubscribers: (() => void)[] = []
/** The message of each notification: `msgID` by `conversationID`. */
const notifiedIDs = new Map<string, string>()

function withdrawNotification(conversationID: string) {
  if (notifiedIDs.delete(conversationID)) void tray.clear(conversationID)
}

/** Notifications of chat messages that arrive while the app is in the background. */
export const chatPush = {
  /** Call it after the chat login. `onTap` replaces an earlier handler, and is also called for a tap that started the app. */
  async init(_vendors: PushVendors, onTap: (tap: { ext: string }) => void) {
    for (const unsubscribe of unsubscribers) unsubscribe()
    unsubscribers = [
      chat.push.on({
        async received({ msgID, conversationID, title }) {
          notifiedIDs.set(conversationID, msgID)
          void chatPush.setBadge(++badgeCount)
          // Don't use the push's own text and `ext`: the sender writes them, and could fake a message or open another chat.
          const [message] = (await chat.findMessages([msgID])).data ?? []
          if (!message || notifiedIDs.get(conversationID) !== msgID) return
          const payload = JSON.stringify({ conversationID, showName: title })
          void tray.show({ tag: conversationID, title, body: pushTextOf(message), payload })
        },
      }),
      chat.onConversations({
        changed(list) {
          for (const { conversationID, unreadCount } of list) if (!unreadCount) withdrawNotification(conversationID)
        },
      }),
      chat.onMessages({
        revoked(msgID) {
          for (const [conversationID, notifiedID] of notifiedIDs) if (notifiedID === msgID) withdrawNotification(conversationID)
        },
      }),
    ]
    await tray.onTap(({ payload }) => onTap({ ext: payload ?? '' }))
  },

  /** 0 if the maker has no push service, null if the app is not registered with it. */
  async businessId(vendors: PushVendors): Promise<number | null> {
    const maker = makerByBrand[(await device.facts()).manufacturer.toLowerCase()]
    return maker ? (vendors[maker]?.businessId ?? null) : 0
  },

  deviceToken: async () => stableId('chatPush'),

  async uploadToken(vendors: PushVendors) {
    return chatPush.setOfflineConfig((await chatPush.businessId(vendors)) ?? 0, await chatPush.deviceToken())
  },

  /** With an empty token, this device gets no pushes. */
  setOfflineConfig: (businessId: number, token: string) => chat.push.setOfflineConfig(businessId, token),

  foreground: () => chat.push.setForeground(true),

  background(unreadCount: number) {
    badgeCount = unreadCount
    return chat.push.setForeground(false)
  },

  /** Does nothing, because browsers use one channel for all notifications of the app. */
  createChannel: async (_id: string, _name: string, _description: string) => {},

  async requestPermission() {
    await globalThis.Notification?.requestPermission()
  },

  clearNotifications() {
    notifiedIDs.clear() // also cancels notifications that are not shown yet
    return tray.clear()
  },
  forgetTaps: tray.forgetTaps,

  /** Sets the number on the app's icon. Android shows only a dot, which it adds by itself. */
  async setBadge(count: number) {
    await (count > 0 ? navigator.setAppBadge?.(count) : navigator.clearAppBadge?.())
  },
}
