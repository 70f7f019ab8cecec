/*
 * Takes an outgoing message from its checks to the thread it belongs in. deliverMessage answers
 * repeated sends first, then validates the fields, and gets the thread from threadFor, which is
 * also where the right to write is checked. Forwarded and merged messages named by id pass through
 * requireForwardable, so users can reuse only what they can see. The result is stored with
 * postToThread, except for typing indicators, which go straight to connected sessions.
 */
import {
  ChatCode,
  ChatError,
  ElemType,
  type MergedPart,
  type Message,
  messageWith,
  type OfflinePushInfo,
  type OutgoingMessage,
  Role,
} from '../../app/platform/chat/protocol'
import { readOrdered } from '../../app/records/orderedJson'
import { requireSameType, validateContent, validateData } from './contents'
import { postToThread, storeMessage } from './posting'
import { type ChatAccount, type ChatState, membersOf, type StoredGroup, type StoredMessage, type StoredThread } from './state'
import { memberOf, messageOf, requireVisibleMessage } from './views'

function groupThreadFor(group: StoredGroup, userID: string): StoredThread {
  const member = group.members.get(userID)
  if (!member) throw new ChatError(ChatCode.notMember, '您已不在该群')
  // muteUntil is in seconds, so the clock's milliseconds are divided by 1000. A mute that has run
  // out needs no cleanup, because the comparison simply stops matching.
  if (member.muteUntil > Date.now() / 1000) throw new ChatError(ChatCode.muted, '您已被禁言')
  if (group.isAllMuted && member.role < Role.administrator) throw new ChatError(ChatCode.muted, '全员禁言中')
  return group.thread
}

/**
 * The receiver's block list decides, not the sender's, and it is checked before the conversation
 * is looked up.
 */
function singleThreadFor(state: ChatState, me: ChatAccount, userID: string): StoredThread {
  if (state.account(userID).blackList.has(me.user.userID)) throw new ChatError(ChatCode.blackListed, '对方拒收了您的消息')
  return state.singleConversation(me, userID).thread
}

/** Returns the thread for a user's message. Throws if the user may not write there. */
export const threadFor = (state: ChatState, me: ChatAccount, { receiver = '', groupID = '' }: { receiver?: string; groupID?: string }) =>
  groupID ? groupThreadFor(state.group(groupID), me.user.userID) : singleThreadFor(state, me, receiver)

/** Returns a message to be forwarded or merged. Throws for group tips, because in another chat they would look official. */
function requireForwardable(state: ChatState, me: ChatAccount, msgID: string): StoredMessage {
  const message = requireVisibleMessage(state, me, msgID)
  if (message.isRevoked) throw new ChatError(ChatCode.noSuchMessage, '消息已被撤回')
  if (message.content.elemType === ElemType.groupTips) throw new ChatError(ChatCode.notAllowed, '群提示消息不能转发')
  return message
}

/**
 * Applies to each list of parts separately, as nested lists pass through collectMerged again.
 */
const maxMerged = 1000

/** Returns copies of the messages to be merged. Each part is a message id, or the whole message if it has not been sent yet. */
function collectMerged(state: ChatState, me: ChatAccount, parts: MergedPart[]): StoredMessage[] {
  if (parts.length > maxMerged) throw new ChatError(ChatCode.wrongValues, '合并的消息过多')
  return parts.map((part) => {
    // The copy is shallow: top-level fields can be changed without touching the sent message, but
    // its content object is shared.
    if (typeof part === 'string') return { ...requireForwardable(state, me, part) }
    requireSameType(0, part.timestamp)
    const original = part.forwardOf ? requireForwardable(state, me, part.forwardOf) : null
    // A forwarded part that is itself a merged message keeps the parts already stored with it.
    // Otherwise the nested parts are collected by recursion.
    const merged = original?.merged ?? collectMerged(state, me, part.merged ?? [])
    const sender = me.user.userID
    // An unsent part belongs to no conversation, so it gets a thread of its own, with the sender
    // at both ends, that no account refers to.
    const thread: StoredThread = { group: null, pair: [sender, sender], messages: [] }
    const content = original?.content ?? validateContent(part.content, state.files)
    // Timestamps are in seconds and `at` is in milliseconds, so 1700000000 becomes 1700000000000.
    return storeMessage(state, { thread, sender, content, merged, at: part.timestamp * 1000 })
  })
}

/**
 * Sends a typing indicator to online members without storing it. Refuses other messages, because they would be missing from the
 * history.
 */
function sendTypingIndicator(
  state: ChatState,
  me: ChatAccount,
  thread: StoredThread,
  { id, content, cloudCustomData }: OutgoingMessage,
): Message {
  const isTypingIndicator = readOrdered(content.customElem?.data ?? '').businessID === 'user_typing_status'
  if (!isTypingIndicator) throw new ChatError(ChatCode.notAllowed, '此类消息不能只发给在线的人')
  const ownID = me.user.userID
  const { nickName, faceUrl } = me.user
  const groupID = thread.group?.groupID ?? null
  const message = messageWith({ ...content, msgID: id, id, sender: ownID, groupID, nickName, faceUrl, cloudCustomData })
  message.timestamp = Math.floor(Date.now() / 1000)
  for (const userID of membersOf(thread)) {
    const { session } = state.account(userID)
    // Looked up again for each receiver, because the remark is the one that this receiver has
    // given the sender.
    const { friendRemark } = memberOf(state, state.account(userID), ownID)
    // In a single chat, userID names the other end as the receiver sees it, which is the sender.
    // Group messages carry null there and are identified by groupID.
    if (userID !== ownID && session?.isConnected)
      session.emit('messages', 'new', { ...message, friendRemark, userID: groupID ? null : ownID })
  }
  // For the sender the other end is the receiver: the pair a, b gives b when a sends. In a chat
  // with oneself no other id is found, so the user's own id is used.
  return { ...message, userID: groupID ? null : (thread.pair!.find((userID) => userID !== ownID) ?? ownID), isSelf: true }
}

export function deliverMessage(state: ChatState, me: ChatAccount, message: OutgoingMessage): Message {
  const sender = me.user.userID
  const existing = state.messages.get(message.id)
  // The same id from the same sender counts as a retry and returns the stored message, so nothing
  // is posted twice. An id already used by someone else is refused below.
  if (existing?.sender === sender) return messageOf(state, me, existing)
  const { desc, ext, androidSound, androidOPPOChannelID } = message.offlinePushInfo ?? ({} as Partial<OfflinePushInfo>)
  requireSameType('', message.id, desc, ext, androidSound, androidOPPOChannelID)
  requireSameType([''], message.mentions)
  // True only if exactly one address is filled in. Both or neither make the two sides equal, and
  // the message is refused.
  const hasOneAddress = Boolean(message.receiver) !== Boolean(message.groupID)
  if (existing || !message.id || !hasOneAddress) throw new ChatError(ChatCode.wrongValues, '消息参数有误')

  const thread = threadFor(state, me, message)
  const original = message.forwardOf ? requireForwardable(state, me, message.forwardOf) : null
  // A forward takes the stored content, and whatever content the caller sent along is ignored.
  const content = original?.content ?? validateContent(message.content, state.files)
  const cloudCustomData = validateData(message.cloudCustomData ?? '')
  // Runs on the final content, so forwarded texts and online-only messages are checked as well.
  if ([...state.refusedWords].some((word) => content.textElem?.text.includes(word)))
    throw new ChatError(ChatCode.textRefused, '消息包含敏感内容，发送失败')
  // Must return before postToThread, which would store the message. The spread replaces the
  // caller's content and custom data with the validated values.
  if (message.onlineUserOnly) return sendTypingIndicator(state, me, thread, { ...message, content, cloudCustomData })

  const storedMessage = postToThread(state, {
    thread,
    sender,
    content,
    msgID: message.id,
    cloudCustomData,
    needReadReceipt: message.needReadReceipt,
    mentions: message.mentions,
    merged: original?.merged ?? collectMerged(state, me, message.merged ?? []),
    push: message.offlinePushInfo,
  })
  return messageOf(state, me, storedMessage)
}
