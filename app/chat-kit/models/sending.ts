import {
  type ChatResponse,
  type Conversation,
  type CreatedMessage,
  chat,
  groupConversationID,
  type Message,
  MessageStatus,
  singleConversationID,
} from '../../platform/chat'
import { pushTextOf } from '../../platform/chatPush'
import { dataOf } from '../core/responses'
import { typingSupportData } from './customData'
import type { Peer } from './History'
import type { KitChatConfig } from './KitChatConfig'

export const peerOf = ({ conversationID, userID, groupID }: Conversation): Peer => ({
  conversationID,
  userID: groupID ? '' : (userID ?? ''),
  groupID: groupID ?? '',
})

/** In a single chat, `typingSupportData` replaces custom data that contains no user type. */
function customDataFor({ conversationID, groupID }: Peer, { customData }: KitChatConfig): string | undefined {
  const text = customData?.(conversationID) ?? undefined
  return text && !groupID && !text.includes('userType') ? typingSupportData : text
}

/** With empty texts, the phone uses its defaults. */
const defaultPush = { title: '', disablePush: false, iOSSound: '', androidSound: '', ignoreIOSBadge: false, androidOPPOChannelID: '' }

/** By default, a tap on the notification opens the chat with the sender or the group. */
function pushInfo(message: Message, conversation: Conversation, config: KitChatConfig) {
  const { groupID } = conversation
  const conversationID = groupID ? groupConversationID(groupID) : singleConversationID(message.sender)
  return {
    ...defaultPush,
    desc: pushTextOf(message),
    ext:
      config.pushExtension?.({ ...message, userID: conversation.userID }, conversation) ??
      `{"conversationID": ${JSON.stringify(conversationID)}}`,
  }
}

/** Shown if `send` resolves to `sending`, because the message waits for a connection. */
export const sendsWhenOnlineText = '网络恢复后自动发送'

const statusAfter = async (sendRequest: Promise<ChatResponse<Message>>) => (await dataOf(sendRequest))?.status ?? MessageStatus.failed

/** Sends a message, which its chat shows at once. Resolves to its status afterwards. */
export function send(createdMessage: CreatedMessage, conversation: Conversation, config: KitChatConfig, cloudCustomData?: string) {
  const peer = peerOf(conversation)
  const sending = chat.sendMessage({
    id: createdMessage.id,
    receiver: peer.userID,
    groupID: peer.groupID,
    priority: 'normal',
    onlineUserOnly: false,
    needReadReceipt: config.showGroupReadReceipt && peer.groupID !== '',
    offlinePushInfo: pushInfo(createdMessage.messageInfo, conversation, config),
    cloudCustomData: cloudCustomData ?? customDataFor(peer, config),
  })
  return statusAfter(sending)
}

/** Retries a failed message, which can't arrive twice. Resolves to its new status, or to undefined if it no longer exists. */
export async function sendAgain(msgID: string): Promise<MessageStatus | undefined> {
  const [message] = (await dataOf(chat.findMessages([msgID]))) ?? []
  return message?.status === MessageStatus.failed ? statusAfter(chat.sendAgain(msgID)) : message?.status
}
