import { ImMessageSendSuccess } from '../../core/events'
import {
  ChatCode,
  type Conversation,
  type Created,
  chat,
  groupConversationID,
  type Message,
  singleConversationID,
} from '../../platform/chat'
import { succeeded } from '../core/answers'
import { typingMark } from './customData'
import type { Peer } from './History'
import type { KitChatConfig } from './KitChatConfig'
import { chatGlobalModel } from './KitChatGlobalModel'
import { pushTextOf } from './messageTexts'

export const peerOf = ({ conversationID, userID, groupID }: Conversation): Peer => ({
  conversationID,
  userID: groupID ? '' : (userID ?? ''),
  groupID: groupID ?? '',
})

/** Without a text of the app's own about its users, a single chat tells that it shows who types. */
function customDataFor({ conversationID, groupID }: Peer, { customData }: KitChatConfig): string | undefined {
  const text = customData?.(conversationID) ?? undefined
  return text && !groupID && !text.includes('userType') ? typingMark : text
}

/** The phone's own title, sound and channel. */
const usualPush = { title: '', disablePush: false, iOSSound: '', androidSound: '', ignoreIOSBadge: false, androidOPPOChannelID: '' }

/** A tapped notification opens the chat with the sender, or the group. */
function pushInfo(message: Message, conversation: Conversation, config: KitChatConfig) {
  const { groupID } = conversation
  const conversationID = groupID ? groupConversationID(groupID) : singleConversationID(message.sender)
  return {
    ...usualPush,
    desc: pushTextOf(message),
    ext: config.pushExtension?.(message, conversation) ?? `{"conversationID": ${JSON.stringify(conversationID)}}`,
  }
}

interface SendOptions {
  /** In place of the app's own custom data. */
  cloudCustomData?: string
  /** Gets back a text that the service does not let through. */
  onRefused?: (text: string) => void
}

/** The message shows in its chat at once, and stays there when it can't be sent. Answers whether it was. */
export async function send(created: Created, conversation: Conversation, config: KitChatConfig, options: SendOptions = {}) {
  const peer = peerOf(conversation)
  const { cloudCustomData = customDataFor(peer, config), onRefused } = options
  const message: Message = {
    ...created.messageInfo,
    msgID: created.id,
    userID: peer.userID || null,
    groupID: peer.groupID || null,
    cloudCustomData: cloudCustomData ?? '',
  }
  chatGlobalModel.show(message)
  return settle(
    message,
    chat.sendMessage({
      id: created.id,
      receiver: peer.userID,
      groupID: peer.groupID,
      priority: 'normal',
      onlineUserOnly: false,
      needReadReceipt: config.showGroupReadReceipt && peer.groupID !== '',
      offlinePushInfo: pushInfo(message, conversation, config),
      cloudCustomData,
    }),
    onRefused,
  )
}

/** The same message goes out once more; the service can't take it twice. */
export function sendAgain(message: Message, onRefused?: (text: string) => void) {
  chatGlobalModel.sendAgain(message)
  return settle(message, chat.sendAgain(message.msgID), onRefused)
}

/** Takes over how a message's way to the service ended. */
async function settle(message: Message, sending: ReturnType<typeof chat.sendMessage>, onRefused?: (text: string) => void) {
  const answer = await sending
  if (answer.data) chatGlobalModel.change(answer.data)
  const isSent = succeeded(answer)
  if (isSent) chatGlobalModel.failures.delete(message.msgID)
  else chatGlobalModel.failures.set(message.msgID, answer.code)
  const isRefused = answer.code === ChatCode.textRefused || answer.code === ChatCode.textRefusedByReview
  if (isRefused && message.textElem) onRefused?.(message.textElem.text)
  ImMessageSendSuccess.fire({ result: isSent ? 0 : -1 })
  return isSent
}
