/*
 * Puts messages into threads and brings the participants' conversations up to date. storeMessage
 * only records the message; postToThread also updates unread counts, mentions and activity per
 * member and then sends events and pushes. State is changed before the event that describes it,
 * because events are built from the current conversation. The unread total is not stored but
 * summed up from an account's conversations when needed.
 */
import { type Content, ElemType, everyoneUserID, MentionType, type OfflinePushInfo, RecvOpt } from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'
import { sendPush } from './push'
import { type ChatAccount, type ChatState, membersOf, type StoredConversation, type StoredMessage, type StoredThread } from './state'
import { conversationOf, messageOf, partnerIn } from './views'

interface Post {
  thread: StoredThread
  sender: string
  content: Content
  msgID?: string
  /** Time of the message, in milliseconds. Default: now. */
  at?: number
  cloudCustomData?: string
  needReadReceipt?: boolean
  mentions?: string[]
  merged?: StoredMessage[]
  push?: OfflinePushInfo
  /** Sent by the back end in the sender's name, so the sender's own phone is notified too. */
  isFromBackEnd?: boolean
}

/**
 * A thread belongs either to a group or to a pair of users. Each participant has a separate
 * conversation for it, with its own unread count and settings.
 */
export const conversationIn = (state: ChatState, account: ChatAccount, { group, pair }: StoredThread): StoredConversation =>
  group ? state.groupConversation(account, group) : state.singleConversation(account, partnerIn(pair!, account.user.userID))

/** Appends a message to its thread without sending events. */
export function storeMessage(state: ChatState, post: Post): StoredMessage {
  const {
    thread,
    sender,
    content,
    msgID = util.uuidV4(),
    at = state.uniqueTime(),
    cloudCustomData = '',
    needReadReceipt,
    merged = [],
  } = post
  // seq is the message's place in the thread counted from 1, so messages must not be removed from
  // the array or reordered: history.ts finds them by seq - 1. The timestamp is in whole seconds,
  // so 1,700,000,000,900 ms becomes 1,700,000,000. readers is null if no receipts were asked for,
  // which differs from an empty set that nobody has joined yet.
  const message: StoredMessage = {
    msgID,
    seq: thread.messages.length + 1,
    timestamp: Math.floor(at / 1000),
    sender,
    thread,
    content,
    cloudCustomData,
    isRevoked: false,
    readers: needReadReceipt ? new Set() : null,
    merged,
  }
  thread.messages.push(message)
  // The same object is in the thread and in this index, so a change made through one is seen
  // through the other.
  state.messages.set(msgID, message)
  return message
}

/** Whether a message counts as unread. Own messages and group tips don't. */
export const countsAsUnread = ({ user }: ChatAccount, { sender, content }: StoredMessage) =>
  sender !== user.userID && content.elemType !== ElemType.groupTips

/** The number of an account's unread messages, without those of muted conversations. */
export const totalUnread = ({ conversations }: ChatAccount) =>
  [...conversations.values()].reduce((sum, { unread, recvOpt }) => sum + (recvOpt === RecvOpt.notify ? unread : 0), 0)

/** Notifies an account of its changed conversations. */
export function emitConversations(state: ChatState, account: ChatAccount, changed: StoredConversation[], isNew = false) {
  // Hidden conversations are left out, so a caller that wants one to reappear must clear isHidden
  // first. Without a session or a visible change, no event is sent.
  const visibleConversations = changed.filter(({ isHidden }) => !isHidden)
  if (!account.session || !visibleConversations.length) return
  const list = visibleConversations.map((conversation) => conversationOf(state, account, conversation))
  account.session.emit('conversations', isNew ? 'new' : 'changed', list)
}

export function setUnread(state: ChatState, account: ChatAccount, changed: StoredConversation[], unread: number) {
  // The total is compared before and after because the change may not affect it: clearing 3 unread
  // messages of a muted conversation changes that conversation but not the total.
  const previousTotal = totalUnread(account)
  for (const conversation of changed) conversation.unread = unread
  emitConversations(state, account, changed)
  const total = totalUnread(account)
  if (total !== previousTotal) account.session?.emit('conversations', 'totalUnreadChanged', total)
}

/**
 * For user b, ['b'] gives me, a list with only everyoneUserID gives everyone, and both together
 * give everyoneAndMe. null means that b isn't mentioned.
 */
function atTypeOf(mentions: string[], userID: string): MentionType | null {
  const isMe = mentions.includes(userID)
  if (!mentions.includes(everyoneUserID)) return isMe ? MentionType.me : null
  return isMe ? MentionType.everyoneAndMe : MentionType.everyone
}

/** Appends a message to its thread and notifies all members. Group tips don't count as unread. */
export function postToThread(state: ChatState, post: Post): StoredMessage {
  const { thread, sender, mentions = [], push, isFromBackEnd } = post
  // The time is fixed once and passed on, so the message and the activeAt of all its conversations
  // come from the same moment. activeAt keeps the milliseconds that the message's timestamp loses.
  const time = post.at ?? state.uniqueTime()
  const message = storeMessage(state, { ...post, at: time })
  const isTip = post.content.elemType === ElemType.groupTips
  for (const userID of membersOf(thread)) {
    const account = state.account(userID)
    const conversation = conversationIn(state, account, thread)
    // Must be read before the next line clears it. A conversation that was hidden is announced as
    // 'new', others as 'changed'.
    const isNew = conversation.isHidden
    conversation.isHidden = false
    conversation.activeAt = time
    const isOwn = userID === sender
    if (!isOwn && !isTip) conversation.unread++
    const atType = isOwn ? null : atTypeOf(mentions, userID)
    if (atType) conversation.mentions.push({ seq: String(message.seq), atType })
    // The sender's phone gets no event for what it sent itself. Tips and messages from the back
    // end are exceptions, since the phone didn't create them.
    if (!isOwn || isTip || isFromBackEnd) account.session?.emit('messages', 'new', messageOf(state, account, message))
    emitConversations(state, account, [conversation], isNew)
    // For own messages and tips the unread count hasn't changed, so there is no new total to
    // report and nothing to push.
    if (isOwn || isTip) continue
    account.session?.emit('conversations', 'totalUnreadChanged', totalUnread(account))
    // A muted conversation still counts its own unread messages above but causes no push.
    if (push && !push.disablePush && conversation.recvOpt === RecvOpt.notify) sendPush(state, account, conversation, message, push)
  }
  return message
}
