import {
  type ChatAnswer,
  type Conversation,
  type Created,
  chat,
  groupConversationID,
  type Message,
  MessageStatus,
  singleConversationID,
} from '../../platform/chat'
import { pushTextOf } from '../../platform/chatPush'
import { dataOf } from '../core/answers'
import { typingMark } from './customData'
import type { Peer } from './History'
import type { KitChatConfig } from './KitChatConfig'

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
    ext:
      config.pushExtension?.({ ...message, userID: conversation.userID }, conversation) ??
      `{"conversationID": ${JSON.stringify(conversationID)}}`,
  }
}

/** Of a message that is `sending` though its answer has come: without a line it waits, and goes out by itself once there is one. */
export const waitsText = '网络恢复后自动发送'

const statusAfter = async (sending: Promise<ChatAnswer<Message>>) => (await dataOf(sending))?.status ?? MessageStatus.failed

/** The message shows in its chat at once. Answers what has become of it. */
export function send(created: Created, conversation: Conversation, config: KitChatConfig, cloudCustomData?: string) {
  const peer = peerOf(conversation)
  const sending = chat.sendMessage({
    id: created.id,
    receiver: peer.userID,
    groupID: peer.groupID,
    priority: 'normal',
    onlineUserOnly: false,
    needReadReceipt: config.showGroupReadReceipt && peer.groupID !== '',
    offlinePushInfo: pushInfo(created.messageInfo, conversation, config),
    cloudCustomData: cloudCustomData ?? customDataFor(peer, config),
  })
  return statusAfter(sending)
}

/** The same message goes out once more; the service can't take it twice. */
export const sendAgain = ({ msgID }: Pick<Message, 'msgID'>) => statusAfter(chat.sendAgain(msgID))
