import { chat, ElemType, type Message } from './chat'
import { device } from './device'
import { Tray } from './serviceWorker/Tray'
import { stableId } from './simulation/stableId'

/** The push services of the phone makers, as far as the app is registered there. */
export type PushVendors = Partial<Record<Maker, { businessId: number }>>

type Maker = 'huawei' | 'xiaomi' | 'vivo' | 'oppo' | 'honor'

const makers: Record<string, Maker> = {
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

/** What a phone is told whose owner is not looking at the app. */
export const pushTextOf = ({ elemType, textElem }: Message) => textElem?.text ?? pushTexts[elemType] ?? ''

const tray = new Tray('chatPush')
let unread = 0
let endings: (() => void)[] = []
/** The message that the notification of each conversation tells of. */
const told = new Map<string, string>()

function withdraw(conversationID: string) {
  if (told.delete(conversationID)) void tray.clear(conversationID)
}

/** Notifications of chat messages that come while nobody is looking at the app. */
export const chatPush = {
  /** Only after a chat login. The handler takes the place of an earlier one; a tap that started the app reaches it too. */
  async init(_vendors: PushVendors, onTap: (tap: { ext: string }) => void) {
    for (const end of endings) end()
    endings = [
      chat.push.on({
        async received({ msgID, conversationID, title }) {
          told.set(conversationID, msgID)
          void chatPush.setBadge(++unread)
          // The sender writes the push's own text and `ext`, which could make up a message, or lead into another chat.
          const [message] = (await chat.findMessages([msgID])).data ?? []
          if (!message || told.get(conversationID) !== msgID) return
          const payload = JSON.stringify({ conversationID, showName: title })
          void tray.show({ tag: conversationID, title, body: pushTextOf(message), payload })
        },
      }),
      chat.onConversations({
        changed(list) {
          for (const { conversationID, unreadCount } of list) if (!unreadCount) withdraw(conversationID)
        },
      }),
      chat.onMessages({
        revoked(msgID) {
          for (const [conversationID, toldID] of told) if (toldID === msgID) withdraw(conversationID)
        },
      }),
    ]
    await tray.onTap(({ payload }) => onTap({ ext: payload ?? '' }))
  },

  /** 0 for a maker without a push service of its own, null when the app is not registered with the maker's. */
  async businessId(vendors: PushVendors): Promise<number | null> {
    const maker = makers[(await device.facts()).manufacturer.toLowerCase()]
    return maker ? (vendors[maker]?.businessId ?? null) : 0
  },

  deviceToken: async () => stableId('chatPush'),

  async uploadToken(vendors: PushVendors) {
    return chatPush.setOfflineConfig((await chatPush.businessId(vendors)) ?? 0, await chatPush.deviceToken())
  },

  /** Without a token no pushes come to this phone. */
  setOfflineConfig: (businessId: number, token: string) => chat.push.setOfflineConfig(businessId, token),

  foreground: () => chat.push.setForeground(true),

  background(unreadCount: number) {
    unread = unreadCount
    return chat.push.setForeground(false)
  },

  /** The browser keeps one channel for all that the app shows. */
  createChannel: async (_id: string, _name: string, _description: string) => {},

  async requestPermission() {
    await globalThis.Notification?.requestPermission()
  },

  clearNotifications() {
    told.clear() // also of those that are still to show
    return tray.clear()
  },
  forgetTaps: tray.forgetTaps,

  /** The number on the app's icon; Android shows a dot of its own. */
  async setBadge(count: number) {
    await (count > 0 ? navigator.setAppBadge?.(count) : navigator.clearAppBadge?.())
  },
}
