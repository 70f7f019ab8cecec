import type { Conversation, Message } from '../../platform/chat'

/** How one chat behaves. The page that opens it decides. */
export interface KitChatConfig {
  /** Own messages to a group tell how many have read them. */
  showGroupReadReceipt: boolean
  /** Of the text in a bubble. */
  lineHeight: number
  /** What a tapped notification leads to; without it, the conversation. */
  pushExtension?: (message: Message, conversation: Conversation) => string | null
  /** What the app sends along with each message to a conversation. */
  customData?: (conversationID: string) => string | null
}

export const defaultConfig: KitChatConfig = {
  showGroupReadReceipt: true,
  lineHeight: 1.3,
}
