import {
  ChatCode,
  ChatError,
  groupConversationID,
  type Message,
  type MessageCalls,
  Role,
  singleConversationID,
} from '../../app/platform/chat/protocol'
import { readOrdered, writeOrdered } from '../../app/records/orderedJson'
import { validateData } from './contents'
import { findConversation } from './conversations'
import { conversationIn, countsAsUnread, emitConversations, setUnread } from './posting'
import { mergeReactions } from './reactions'
import { type ChatAccount, type ChatState, membersOf, type StoredMessage } from './state'
import { translate } from './translate'
import { maySee, messageOf, requireVisibleMessage } from './views'

/** Two minutes, plus ten seconds for slow networks. */
const revocableSeconds = 130

function notifyMembers(state: ChatState, message: StoredMessage, notify: (account: ChatAccount) => void) {
  for (const userID of membersOf(message.thread)) {
    const account = state.account(userID)
    const conversation = conversationIn(state, account, message.thread)
    notify(account)
    if (conversation.thread.messages.at(-1) === message) emitConversations(state, account, [conversation])
  }
}

function revoke(state: ChatState, message: StoredMessage, revokerID: string) {
  message.isRevoked = true
  const isByStaff = message.sender !== revokerID
  if (isByStaff) message.cloudCustomData = writeOrdered({ ...readOrdered(message.cloudCustomData), isRevoke: true, revokeByAdmin: true })
  notifyMembers(state, message, (account) => {
    if (isByStaff) account.session?.emit('messages', 'modified', messageOf(state, account, message))
    account.session?.emit('messages', 'revoked', message.msgID)
    const conversation = conversationIn(state, account, message.thread)
    if (countsAsUnread(account, message) && conversation.unread && message.seq > conversation.readSeq)
      setUnread(state, account, [conversation], conversation.unread - 1)
  })
}

type Calls = Omit<
  MessageCalls,
  | 'deliver'
  | 'putFile'
  | 'getHistoryMessageList'
  | 'findMessages'
  | 'searchLocalMessages'
  | 'downloadMergerMessage'
  | 'sendReadReceipts'
  | 'getReadReceipts'
  | 'getGroupReadMembers'
>

export function changeCalls(state: ChatState, me: ChatAccount): Calls {
  const ownID = me.user.userID
  const saveNotes = (msgID: string, values: object) => {
    requireVisibleMessage(state, me, msgID)
    me.notes.set(msgID, { ...me.notes.get(msgID), ...values })
  }
  const clearHistory = (conversationID: string) => {
    const conversation = findConversation(state, me, conversationID)
    conversation.clearedSeq = conversation.thread.messages.length
    conversation.mentions = []
    setUnread(state, me, [conversation], 0)
  }

  return {
    /** Changes only the reactions, so that nobody can rewrite a message that others have replied to. */
    modifyMessage({ msgID, cloudCustomData }: Message) {
      const message = requireVisibleMessage(state, me, msgID)
      if (!membersOf(message.thread).includes(ownID)) throw new ChatError(ChatCode.notMember, '不是群成员')
      if (message.isRevoked) throw new ChatError(ChatCode.noSuchMessage, '消息已被撤回')
      message.cloudCustomData = validateData(mergeReactions(message.cloudCustomData, cloudCustomData, ownID))
      notifyMembers(state, message, (account) => account.session?.emit('messages', 'modified', messageOf(state, account, message)))
      return { code: ChatCode.success, message: messageOf(state, me, message) }
    },
    revokeMessage(msgID) {
      const message = requireVisibleMessage(state, me, msgID)
      if (message.isRevoked) return // the app repeats the request if the response was lost
      const roleOf = (userID: string) => message.thread.group?.members.get(userID)?.role ?? Role.none
      const isStaff = roleOf(ownID) >= Role.administrator
      if (message.sender !== ownID && !(isStaff && roleOf(ownID) > roleOf(message.sender)))
        throw new ChatError(ChatCode.notAllowed, '没有操作权限')
      if (!isStaff && Date.now() / 1000 - message.timestamp > revocableSeconds)
        throw new ChatError(ChatCode.tooLateToRevoke, '消息已超过可撤回时间')
      revoke(state, message, ownID)
    },
    deleteMessages(msgIDs) {
      const visibleIDs = msgIDs.filter((msgID) => maySee(state, me, msgID)) // some messages may have been deleted already
      for (const msgID of visibleIDs) saveNotes(msgID, { isDeleted: true })
      const threads = new Set(visibleIDs.map((msgID) => state.message(msgID).thread))
      // Skips the conversations of other users, from which messages inside a merged message can come.
      const changedConversations = [...me.conversations.values()].filter(({ thread }) => threads.has(thread))
      emitConversations(state, me, changedConversations)
    },
    clearC2CHistory: (userID) => clearHistory(singleConversationID(userID)),
    clearGroupHistory: (groupID) => clearHistory(groupConversationID(groupID)),
    setLocalCustomData: (msgID, customData) => saveNotes(msgID, { customData }),
    setLocalCustomInt: (msgID, customInt) => saveNotes(msgID, { customInt }),
    translateText: (texts, language) => Object.fromEntries(texts.map((text) => [text, translate(text, language)])),
  }
}
