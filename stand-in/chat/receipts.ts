/*
 * Records who has read a message and reports it to the sender. The readers set on the shared
 * StoredMessage is the only record; counts and member lists are worked out from it and from the
 * thread's participants on request. A message whose readers is null doesn't take part in sending
 * receipts.
 */
import { ChatCode, ChatError, type MessageCalls, type Receipt } from '../../app/platform/chat/protocol'
import { type ChatAccount, type ChatState, membersOf, type StoredMessage } from './state'
import { isInConversation, memberOf, partnerIn } from './views'

type Calls = Pick<MessageCalls, 'sendReadReceipts' | 'getReadReceipts' | 'getGroupReadMembers'>

export function receiptCalls(state: ChatState, me: ChatAccount): Calls {
  const ownID = me.user.userID

  const findVisible = (msgIDs: string[]) =>
    msgIDs.filter((msgID) => isInConversation(state, me, msgID)).map((msgID) => state.message(msgID))

  // The sender is in neither list. In a group of 5 where 2 others have read the message, the
  // counts are 2 read and 2 unread. Without a readers set, everyone else counts as unread.
  const readersOf = ({ thread, sender, readers }: StoredMessage, isRead: boolean) =>
    membersOf(thread).filter((userID) => userID !== sender && !!readers?.has(userID) === isRead)

  const receiptOf = (message: StoredMessage): Receipt => ({
    msgID: message.msgID,
    userID: message.thread.pair && partnerIn(message.thread.pair, message.sender),
    groupID: message.thread.group?.groupID ?? null,
    readCount: readersOf(message, true).length,
    unreadCount: readersOf(message, false).length,
  })

  return {
    sendReadReceipts(msgIDs) {
      for (const message of findVisible(msgIDs)) {
        // Receipts that would change nothing are skipped, so repeating a request doesn't notify
        // the sender again.
        if (!message.readers || message.sender === ownID || message.readers.has(ownID)) continue
        // The reader is added before receiptOf runs, so the receipt already counts this reader.
        message.readers.add(ownID)
        const event = message.thread.group ? 'groupReceipts' : 'c2cReceipts'
        state.account(message.sender).session?.emit('messages', event, [receiptOf(message)])
      }
    },
    getReadReceipts: (msgIDs) => findVisible(msgIDs).map(receiptOf),
    getGroupReadMembers(msgID, filter, nextSeq, count = 100) {
      const [message] = findVisible([msgID])
      if (!message) throw new ChatError(ChatCode.noSuchMessage, '消息不存在')
      const userIDs = readersOf(message, filter === 'read')
      const end = nextSeq + count
      const members = userIDs.slice(nextSeq, end).map((userID) => memberOf(state, me, userID, message.thread.group?.members.get(userID)))
      // For 150 readers and a count of 100, the first page returns nextSeq 100, the second returns
      // 0 with isFinished true. Since 0 is also the first position, isFinished is what marks the
      // end.
      return { members, nextSeq: end < userIDs.length ? end : 0, isFinished: end >= userIDs.length }
    },
  }
}
