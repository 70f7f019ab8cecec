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
import { maySee, messageFor, messageOf } from './views'

/** Two minutes, plus ten seconds for slow networks. */
const revocableSeconds = 130

function notifyMembers(state: ChatState, message: StoredMessage, tell: (account: ChatAccount) => void) {
  for (const userID of membersOf(message.thread)) {
    const account = state.account(userID)
    const conversation = conversationIn(state, account, message.thread)
    tell(account)
    if (conversation.thread.messages.at(-1) === message) emitConversations(state, account, [conversation])
  }
}

function revoke(state: ChatState, message: StoredMessage, by: string) {
  message.isRevoked = true
  const isByStaff = message.sender !== by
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
  const own = me.user.userID
  const note = (msgID: string, values: object) => {
    messageFor(state, me, msgID)
    me.notes.set(msgID, { ...me.notes.get(msgID), ...values })
  }
  const clear = (conversationID: string) => {
    const conversation = findConversation(state, me, conversationID)
    conversation.clearedSeq = conversation.thread.messages.length
    conversation.mentions = []
    setUnread(state, me, [conversation], 0)
  }

  return {
    /** Changes only the reactions, so that nobody can rewrite a message that others have replied to. */
    modifyMessage({ msgID, cloudCustomData }: Message) {
      const message = messageFor(state, me, msgID)
      if (!membersOf(message.thread).includes(own)) throw new ChatError(ChatCode.notMember, '不是群成员')
      if (message.isRevoked) throw new ChatError(ChatCode.noSuchMessage, '消息已被撤回')
      message.cloudCustomData = validateData(mergeReactions(message.cloudCustomData, cloudCustomData, own))
      notifyMembers(state, message, (account) => account.session?.emit('messages', 'modified', messageOf(state, account, message)))
      return { code: ChatCode.success, message: messageOf(state, me, message) }
    },
    revokeMessage(msgID) {
      const message = messageFor(state, me, msgID)
      if (message.isRevoked) return // repeated, because the first response was lost
      const roleOf = (userID: string) => message.thread.group?.members.get(userID)?.role ?? Role.none
      const isStaff = roleOf(own) >= Role.administrator
      if (message.sender !== own && !(isStaff && roleOf(own) > roleOf(message.sender)))
        throw new ChatError(ChatCode.notAllowed, '没有操作权限')
      if (!isStaff && Date.now() / 1000 - message.timestamp > revocableSeconds)
        throw new ChatError(ChatCode.tooLateToRevoke, '消息已超过可撤回时间')
      revoke(state, message, own)
    },
    deleteMessages(msgIDs) {
      const known = msgIDs.filter((msgID) => maySee(state, me, msgID)) // some messages may have been deleted already
      for (const msgID of known) note(msgID, { isDeleted: true })
      const threads = new Set(known.map((msgID) => state.message(msgID).thread))
      // Messages inside a merged one may belong to a conversation that the account doesn't have.
      const changed = [...me.conversations.values()].filter(({ thread }) => threads.has(thread))
      emitConversations(state, me, changed)
    },
    clearC2CHistory: (userID) => clear(singleConversationID(userID)),
    clearGroupHistory: (groupID) => clear(groupConversationID(groupID)),
    setLocalCustomData: (msgID, customData) => note(msgID, { customData }),
    setLocalCustomInt: (msgID, customInt) => note(msgID, { customInt }),
    translateText: (texts, language) => Object.fromEntries(texts.map((text) => [text, translate(text, language)])),
  }
}
