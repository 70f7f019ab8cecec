import type { Conversation, Message } from '../../platform/chat'

/** Settings of an open chat, given by the page that opens it. */
export interface KitChatConfig {
  /** Shows how many members have read the user's messages in a group. */
  showGroupReadReceipt: boolean
  /** For the text in message bubbles. */
  lineHeight: number
  /** Returns the `ext` of a push notification, which decides what a tap on the notification opens. Default: the conversation. */
  pushExtension?: (message: Message, conversation: Conversation) => string | null
  /** Extra data (JSON) sent with each message, unless the message has its own. In single chats only if it contains "userType". */
  customData?: (conversationID: string) => string | null
}

export const defaultConfig: KitChatConfig = {
  showGroupReadReceipt: true,
  lineHeight: 1.3,
}
