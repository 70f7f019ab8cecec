/*
 * Resolves conversation ids to a user's stored conversations and builds the calls that list, pin,
 * draft, delete and mark them read. The calls change the stored record in place and then announce
 * it through emitConversations or setUnread. Reading is tracked by position: readSeq is the number
 * of the last message read, counted from 1, so message number seq sits at messages[seq - 1].
 */
import {
  ChatCode,
  ChatError,
  type ConversationCalls,
  groupConversationID,
  pageAfterCursor,
  type Receipt,
  singleConversationID,
} from '../../app/platform/chat/protocol'
import { countsAsUnread, emitConversations, setUnread, totalUnread } from './posting'
import type { ChatAccount, ChatState, StoredConversation } from './state'
import { conversationOf, isVisible, sortKeyOf } from './views'

const [singlePrefix, groupPrefix] = [singleConversationID(''), groupConversationID('')]

/**
 * A conversation the user already has is returned without a membership check, so former members
 * can still open the history of a group they left. Only a group conversation that is not yet
 * stored requires membership.
 */
export function findConversation(state: ChatState, me: ChatAccount, conversationID: string): StoredConversation {
  const existing = me.conversations.get(conversationID)
  if (existing) return existing
  if (conversationID.startsWith(singlePrefix)) return state.singleConversation(me, conversationID.slice(singlePrefix.length))
  if (!conversationID.startsWith(groupPrefix)) throw new ChatError(ChatCode.wrongValues, '会话不存在')
  const group = state.group(conversationID.slice(groupPrefix.length))
  if (!group.members.has(me.user.userID)) throw new ChatError(ChatCode.notMember, '不是群成员')
  return state.groupConversation(me, group)
}

/** Sends a read receipt for the last message that `me` has newly read in a single chat. */
function sendReadReceipt(state: ChatState, me: ChatAccount, { thread, readSeq }: StoredConversation, previousReadSeq: number) {
  const ownID = me.user.userID
  // Walks back from the newest newly read message and stops at the first one from the other
  // person. With previousReadSeq 4 and readSeq 7 it looks at messages 7, 6 and 5. The caller must
  // store the new readSeq first, since it is read from the conversation.
  for (let seq = readSeq; seq > previousReadSeq; seq--) {
    const { sender, msgID } = thread.messages[seq - 1]!
    if (sender === ownID) continue
    const receipt: Receipt = { msgID, userID: ownID, groupID: null, readCount: 1, unreadCount: 0 }
    return state.account(sender).session?.emit('messages', 'c2cReceipts', [receipt])
  }
}

function markRead(state: ChatState, me: ChatAccount, conversations: StoredConversation[], upTo = Number.POSITIVE_INFINITY) {
  // Collected before the loop, because the loop replaces the mentions that this filter looks at.
  const unreadConversations = conversations.filter(({ unread, mentions }) => unread || mentions.length)
  let unread = 0
  for (const conversation of conversations) {
    const { readSeq: previousReadSeq, thread, mentions } = conversation
    // The position never moves back and never passes the end. With 10 messages and previousReadSeq
    // 3, upTo 5 gives 5, upTo 2 gives 3 and no upTo gives 10.
    const readSeq = Math.max(previousReadSeq, Math.min(upTo, thread.messages.length))
    conversation.readSeq = readSeq
    conversation.mentions = mentions.filter(({ seq }) => Number(seq) > readSeq)
    const laterMessages = thread.messages.slice(readSeq).filter((message) => !message.isRevoked && isVisible(me, conversation, message))
    unread += laterMessages.filter((message) => countsAsUnread(me, message)).length
    if (thread.pair) sendReadReceipt(state, me, conversation, previousReadSeq)
  }
  // With the default upTo nothing is left after readSeq, so the sum is 0 for the whole list. A
  // finite upTo comes only with a single conversation, so the sum is then that conversation's own
  // count.
  if (unreadConversations.length) setUnread(state, me, unreadConversations, unread)
}

export function conversationCalls(state: ChatState, me: ChatAccount): ConversationCalls {
  const find = (conversationID: string) => findConversation(state, me, conversationID)

  return {
    getConversationList(nextSeq, count) {
      const visibleConversations = [...me.conversations.values()].filter(({ isHidden }) => !isHidden)
      const rows = visibleConversations.map((conversation) => ({ ...conversation, orderKey: sortKeyOf(conversation) }))
      const page = pageAfterCursor(rows, nextSeq, count)
      return { ...page, list: page.list.map((conversation) => conversationOf(state, me, conversation)) }
    },
    getConversation: (conversationID) => conversationOf(state, me, find(conversationID)),
    getTotalUnreadCount: () => totalUnread(me),
    pinConversation(conversationID, isPinned) {
      const conversation = find(conversationID)
      conversation.isPinned = isPinned
      conversation.isHidden = false
      emitConversations(state, me, [conversation])
    },
    setConversationDraft(conversationID, text) {
      const conversation = find(conversationID)
      if (conversation.draftText === text) return
      conversation.draftText = text
      conversation.draftAt = text ? state.uniqueTime() : 0
      // A new draft brings a hidden conversation back, while clearing the draft leaves it hidden,
      // and then nothing is announced.
      conversation.isHidden &&= !text
      if (!conversation.isHidden) emitConversations(state, me, [conversation])
    },
    deleteConversation(conversationID) {
      const conversation = find(conversationID)
      // Deleting only hides the record and resets its pin and draft. The thread keeps its
      // messages, and markRead then moves readSeq to the end.
      Object.assign(conversation, { isHidden: true, isPinned: false, draftText: '', draftAt: 0 })
      markRead(state, me, [conversation])
    },
    markC2CRead: (userID, upTo) => markRead(state, me, [find(singleConversationID(userID))], upTo),
    markGroupRead(groupID, upTo) {
      const conversation = find(groupConversationID(groupID))
      // Marking comes before the check, so the unread count of a dismissed group is cleared even
      // though the call then fails with groupGone.
      markRead(state, me, [conversation], upTo)
      if (!state.groups.has(groupID)) throw new ChatError(ChatCode.groupGone, '群组已解散')
    },
    markAllRead: () => markRead(state, me, [...me.conversations.values()]),
  }
}
