/*
 * Turns the stored state into what one account gets to see: friends, members, groups, messages and
 * conversations. The account's remarks, notes, deletions and cleared ranges are applied at reading
 * time, so two members can get different views of one stored message. `conversationOf` builds on
 * `messageOf` and `memberOf`, and `isVisible` is the shared rule behind the last message of a
 * conversation and the permission checks.
 */
import {
  ChatCode,
  ChatError,
  type Conversation,
  type Friend,
  type Group,
  groupConversationID,
  type Member,
  type Message,
  MessageStatus,
  messageWith,
  pinnedKey,
  Role,
  singleConversationID,
} from '../../app/platform/chat/protocol'
import {
  type ChatAccount,
  type ChatState,
  conversationTypeOf,
  type StoredConversation,
  type StoredGroup,
  type StoredMember,
  type StoredMessage,
} from './state'

export const friendOf = (state: ChatState, me: ChatAccount, userID: string): Friend => ({
  userID,
  friendRemark: me.friends.get(userID) ?? '',
  profile: state.account(userID).user,
})

/**
 * Works without a membership too, for single chats and for senders who are no longer in the group:
 * the role is then none, with no mute and no name card. Without `me` there is no remark.
 */
export function memberOf(state: ChatState, me: ChatAccount | null, userID: string, member?: StoredMember): Member {
  const user = state.accounts.get(userID)?.user
  return {
    userID,
    role: member?.role ?? Role.none,
    muteUntil: member?.muteUntil ?? 0,
    nickName: user?.nickName ?? '',
    nameCard: member?.nameCard ?? '',
    friendRemark: me?.friends.get(userID) ?? '',
    faceUrl: user?.faceUrl ?? '',
  }
}

export function groupOf(me: ChatAccount, group: StoredGroup): Group {
  const { groupID, groupType, groupName, faceUrl, notification, groupAddOpt, isAllMuted, members } = group
  const role = members.get(me.user.userID)?.role ?? Role.none
  return { groupID, groupType, groupName, faceUrl, notification, groupAddOpt, isAllMuted, role, memberCount: members.size }
}

export const partnerIn = (pair: [string, string], userID: string) => (pair[0] === userID ? pair[1] : pair[0])

/**
 * The partner's conversation must hold the same thread, not just have the right id, because
 * sequence numbers of different threads can't be compared. A `readSeq` of 5 covers messages 1 to
 * 5.
 */
function isReadByPartner(state: ChatState, { sender, seq, thread }: StoredMessage, partner: string) {
  const partnerConversation = state.accounts.get(partner)?.conversations.get(singleConversationID(sender))
  return partnerConversation?.thread === thread && partnerConversation.readSeq >= seq
}

export function messageOf(state: ChatState, me: ChatAccount, message: StoredMessage): Message {
  const { msgID, seq, timestamp, sender, thread, content, cloudCustomData, isRevoked, readers } = message
  const ownID = me.user.userID
  const isSelf = sender === ownID
  const partner = thread.pair && partnerIn(thread.pair, ownID)
  const { nickName, nameCard, friendRemark, faceUrl } = memberOf(state, me, sender, thread.group?.members.get(sender))
  const notes = me.notes.get(msgID)
  // After revoking, the sender still gets the content, while others get only its `elemType`.
  return messageWith({
    ...(isRevoked && !isSelf ? { elemType: content.elemType } : content),
    msgID,
    id: msgID,
    seq: String(seq),
    timestamp,
    sender,
    userID: partner,
    groupID: thread.group?.groupID ?? null,
    nickName,
    nameCard,
    friendRemark,
    faceUrl,
    isSelf,
    isPeerRead: isSelf && !!partner && isReadByPartner(state, message, partner),
    needReadReceipt: readers !== null,
    status: isRevoked ? MessageStatus.revoked : MessageStatus.sent,
    cloudCustomData,
    localCustomData: notes?.customData ?? '',
    localCustomInt: notes?.customInt ?? 0,
  })
}

/**
 * The cleared bound is exclusive, the end inclusive: with `clearedSeq` 3 and `endSeq` 10, messages
 * 4 to 10 can be seen, except those that the account has deleted for itself.
 */
export const isVisible = (me: ChatAccount, { clearedSeq, endSeq }: StoredConversation, { seq, msgID }: StoredMessage) =>
  seq > clearedSeq && seq <= endSeq && !me.notes.get(msgID)?.isDeleted

/** Whether a message is visible in one of the account's conversations. */
export function isInConversation(state: ChatState, me: ChatAccount, msgID: string): boolean {
  const message = state.messages.get(msgID)
  if (!message) return false
  const { group, pair } = message.thread
  const conversationID = group ? groupConversationID(group.groupID) : singleConversationID(partnerIn(pair!, me.user.userID))
  const conversation = me.conversations.get(conversationID)
  return conversation?.thread === message.thread && isVisible(me, conversation, message)
}

/** Like `isInConversation`, but also true inside merged messages that the account has opened. */
export const maySee = (state: ChatState, me: ChatAccount, msgID: string) =>
  isInConversation(state, me, msgID) || (me.merged.has(msgID) && state.messages.has(msgID))

/**
 * Gives the same refusal for a message that doesn't exist and for one that the account may not
 * see.
 */
export function requireVisibleMessage(state: ChatState, me: ChatAccount, msgID: string): StoredMessage {
  if (!maySee(state, me, msgID)) throw new ChatError(ChatCode.noSuchMessage, '消息不存在')
  return state.message(msgID)
}

function findLastMessage(me: ChatAccount, conversation: StoredConversation): StoredMessage | undefined {
  const { messages } = conversation.thread
  // Relies on the message with seq n being at index n - 1. With 12 messages, `endSeq` 10 and
  // `clearedSeq` 3 it goes from index 9 down to 3, thus seq 10 to 4, past deleted ones; if none is
  // visible, the result is undefined.
  for (let index = Math.min(messages.length, conversation.endSeq) - 1; index >= conversation.clearedSeq; index--)
    if (isVisible(me, conversation, messages[index]!)) return messages[index]
}

/**
 * A newer draft moves a conversation up like new activity does: activity at 1000 and a draft at
 * 2000 give 2000, plus `pinnedKey` if pinned.
 */
export const sortKeyOf = ({ activeAt, draftAt, isPinned }: StoredConversation) => Math.max(activeAt, draftAt) + (isPinned ? pinnedKey : 0)

export function conversationOf(state: ChatState, me: ChatAccount, conversation: StoredConversation): Conversation {
  const { conversationID, thread, unread, mentions, draftText, draftAt, recvOpt, isPinned } = conversation
  const userID = thread.pair && partnerIn(thread.pair, me.user.userID)
  const partner = userID ? memberOf(state, me, userID) : null
  const lastMessage = findLastMessage(me, conversation)
  // Remark and nickname may be empty strings, so `||` skips them until the user id is left. The
  // draft time is turned from milliseconds into whole seconds: 5900 becomes 5.
  return {
    conversationID,
    type: conversationTypeOf(thread),
    userID,
    groupID: thread.group?.groupID ?? null,
    showName: thread.group?.groupName ?? (partner?.friendRemark || partner?.nickName || userID || ''),
    faceUrl: thread.group?.faceUrl ?? partner?.faceUrl ?? '',
    lastMessage: lastMessage ? messageOf(state, me, lastMessage) : null,
    unreadCount: unread,
    groupAtInfoList: mentions,
    draftText,
    draftTimestamp: Math.floor(draftAt / 1000),
    recvOpt,
    isPinned,
    orderKey: sortKeyOf(conversation),
  }
}
