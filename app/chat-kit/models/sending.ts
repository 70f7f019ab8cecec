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
import { succeeded } from '../core/answers'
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

/** Without a line a message waits, and goes out by itself once there is one; false for what was refused. */
export type Delivery = 'sent' | 'waits' | false
export const waitsText = '网络恢复后自动发送'

const deliveryIn = (answer: ChatAnswer<Message>): Delivery =>
  succeeded(answer) && (answer.data?.status === MessageStatus.sending ? 'waits' : 'sent')

/** The message shows in its chat at once. */
export async function send(
  created: Created,
  conversation: Conversation,
  config: KitChatConfig,
  cloudCustomData?: string,
): Promise<Delivery> {
  const peer = peerOf(conversation)
  const answer = await chat.sendMessage({
    id: created.id,
    receiver: peer.userID,
    groupID: peer.groupID,
    priority: 'normal',
    onlineUserOnly: false,
    needReadReceipt: config.showGroupReadReceipt && peer.groupID !== '',
    offlinePushInfo: pushInfo(created.messageInfo, conversation, config),
    cloudCustomData: cloudCustomData ?? customDataFor(peer, config),
  })
  return deliveryIn(answer)
}

/** The same message goes out once more; the service can't take it twice. */
export const sendAgain = async ({ msgID }: Pick<Message, 'msgID'>) => deliveryIn(await chat.sendAgain(msgID))
