import {
  containsKeyword,
  groupConversationID,
  type HistoryQuery,
  type MessageCalls,
  singleConversationID,
} from '../../app/platform/chat/protocol'
import { findConversation } from './conversations'
import type { ChatAccount, ChatState, StoredConversation, StoredMessage } from './state'
import { isVisible, maySee, messageFor, messageOf } from './views'

/** Returns up to `count` visible messages, starting with the `seq` `from`. `isFinished` means that there are no more. */
function findVisible(me: ChatAccount, conversation: StoredConversation, from: number, step: 1 | -1, count: number) {
  const { messages } = conversation.thread
  const found: StoredMessage[] = []
  for (let seq = from; seq > conversation.clearedSeq && seq <= messages.length; seq += step) {
    const message = messages[seq - 1]!
    if (!isVisible(me, conversation, message)) continue
    if (found.length === count) return { found, isFinished: false }
    found.push(message)
  }
  return { found, isFinished: true }
}

function startOf({ thread, clearedSeq }: StoredConversation, { direction, lastMsgSeq = -1 }: HistoryQuery): number {
  const { length } = thread.messages
  if (direction === 'newer') return Math.max(lastMsgSeq, clearedSeq + 1)
  return lastMsgSeq >= 0 ? Math.min(lastMsgSeq, length) : length
}

/** Returns the messages that contain one of the keywords, newest first. */
export function searchMessages(me: ChatAccount, conversation: StoredConversation, keywords: string[]): StoredMessage[] {
  return conversation.thread.messages
    .filter((message) => !message.isRevoked && containsKeyword(message.content, keywords) && isVisible(me, conversation, message))
    .reverse()
}

type Calls = Pick<MessageCalls, 'getHistoryMessageList' | 'findMessages' | 'searchLocalMessages' | 'downloadMergerMessage'>

export function historyCalls(state: ChatState, me: ChatAccount): Calls {
  const view = (message: StoredMessage) => messageOf(state, me, message)
  return {
    getHistoryMessageList(query) {
      const conversationID = query.groupID ? groupConversationID(query.groupID) : singleConversationID(query.userID ?? '')
      const conversation = findConversation(state, me, conversationID)
      const step = query.direction === 'older' ? -1 : 1
      const { found, isFinished } = findVisible(me, conversation, startOf(conversation, query), step, query.count)
      return { messageList: found.map(view), isFinished }
    },
    findMessages: (msgIDs) => msgIDs.filter((msgID) => maySee(state, me, msgID)).map((msgID) => view(state.message(msgID))),
    searchLocalMessages({ conversationID, keywords, pageIndex, pageSize }) {
      const found = searchMessages(me, findConversation(state, me, conversationID), keywords)
      return { count: found.length, messages: found.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize).map(view) }
    },
    downloadMergerMessage(msgID) {
      const { merged } = messageFor(state, me, msgID)
      for (const part of merged) me.merged.add(part.msgID)
      return merged.map(view)
    },
  }
}
