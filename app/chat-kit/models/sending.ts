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

/** Told of a message that is still `sending` after its answer: it waits for a line, and then goes out by itself. */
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

/** Sends a message once more if it has failed; the service can't take it twice. Answers what has become of it, if it is still there. */
export async function sendAgain(msgID: string): Promise<MessageStatus | undefined> {
  const [message] = (await dataOf(chat.findMessages([msgID]))) ?? []
  return message?.status === MessageStatus.failed ? statusAfter(chat.sendAgain(msgID)) : message?.status
}
