/*
 * Answers an account's requests for stored messages: pages of history, messages by ID, keyword
 * search and the parts of merged messages. The thread and its messages are shared by the
 * participants, while the StoredConversation holds one account's own limits, such as clearedSeq.
 * Requests find the conversation first, pick the messages this account can see, and convert them
 * with messageOf just before returning them.
 */
import {
  containsKeyword,
  groupConversationID,
  type HistoryQuery,
  type MessageCalls,
  singleConversationID,
} from '../../app/platform/chat/protocol'
import { findConversation } from './conversations'
import type { ChatAccount, ChatState, StoredConversation, StoredMessage } from './state'
import { isVisible, maySee, messageOf, requireVisibleMessage } from './views'

/** Returns up to `count` visible messages, starting at `startSeq`. `isFinished` means that there are no more. */
function findVisible(me: ChatAccount, conversation: StoredConversation, startSeq: number, step: 1 | -1, count: number) {
  const { messages } = conversation.thread
  const visibleMessages: StoredMessage[] = []
  // seq counts from 1, so message seq is at index seq - 1. The two bounds serve both directions:
  // going older ends at clearedSeq, going newer ends after the last message.
  for (let seq = startSeq; seq > conversation.clearedSeq && seq <= messages.length; seq += step) {
    const message = messages[seq - 1]!
    if (!isVisible(me, conversation, message)) continue
    // The page is full only when one more visible message turns up. With count 2 and messages 5, 4
    // and 3 visible, the result is 5 and 4 with isFinished false; if nothing before 4 is visible,
    // the loop runs out and isFinished is true.
    if (visibleMessages.length === count) return { visibleMessages, isFinished: false }
    visibleMessages.push(message)
  }
  return { visibleMessages, isFinished: true }
}

function startSeqOf({ thread, clearedSeq }: StoredConversation, { direction, lastMsgSeq = -1 }: HistoryQuery): number {
  const { length } = thread.messages
  // The start itself is part of the page. Without lastMsgSeq, -1 loses to clearedSeq + 1, the
  // first message after the cleared part; with clearedSeq 10, a request from 4 starts at 11.
  if (direction === 'newer') return Math.max(lastMsgSeq, clearedSeq + 1)
  // A start beyond the end is pulled back, for example from 50 to 30 in a thread of 30 messages.
  // Otherwise the loop in findVisible would end at once and return an empty page.
  return lastMsgSeq >= 0 ? Math.min(lastMsgSeq, length) : length
}

/** Returns the messages that contain one of the keywords, newest first. */
export function searchMessages(me: ChatAccount, conversation: StoredConversation, keywords: string[]): StoredMessage[] {
  // filter makes a new array, so reverse doesn't disturb the order of the shared thread, on which
  // the seq numbers depend.
  return conversation.thread.messages
    .filter((message) => !message.isRevoked && containsKeyword(message.content, keywords) && isVisible(me, conversation, message))
    .reverse()
}

type Calls = Pick<MessageCalls, 'getHistoryMessageList' | 'findMessages' | 'searchLocalMessages' | 'downloadMergerMessage'>

/** The functions that handle requests for messages. */
export function historyCalls(state: ChatState, me: ChatAccount): Calls {
  const toClientMessage = (message: StoredMessage) => messageOf(state, me, message)
  return {
    getHistoryMessageList(query) {
      const conversationID = query.groupID ? groupConversationID(query.groupID) : singleConversationID(query.userID ?? '')
      const conversation = findConversation(state, me, conversationID)
      const step = query.direction === 'older' ? -1 : 1
      // The messages come in walking order: newest first for 'older', oldest first for 'newer'.
      const { visibleMessages, isFinished } = findVisible(me, conversation, startSeqOf(conversation, query), step, query.count)
      return { messageList: visibleMessages.map(toClientMessage), isFinished }
    },
    // IDs that the account may not see are dropped before the lookup, so the result can be shorter
    // than msgIDs.
    findMessages: (msgIDs) => msgIDs.filter((msgID) => maySee(state, me, msgID)).map((msgID) => toClientMessage(state.message(msgID))),
    searchLocalMessages({ conversationID, keywords, pageIndex, pageSize }) {
      const foundMessages = searchMessages(me, findConversation(state, me, conversationID), keywords)
      // The count covers the matches on all pages. With pageIndex 1 and pageSize 20, the slice
      // takes matches 20 to 39, counted from 0.
      return {
        count: foundMessages.length,
        messages: foundMessages.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize).map(toClientMessage),
      }
    },
    downloadMergerMessage(msgID) {
      const { merged } = requireVisibleMessage(state, me, msgID)
      // The account remembers the IDs of the parts, which belong to the merged message and needn't
      // come from a conversation of its own.
      for (const part of merged) me.merged.add(part.msgID)
      return merged.map(toClientMessage)
    },
  }
}
