import { type ChatAnswer, ChatCode, notLoggedIn, success } from './answer'
import type { Connection } from './Connection'
import type { LocalAccount } from './LocalAccount'
import { conversationIDOf, type Message } from './message'
import type { Change } from './PendingChanges'
import { groupConversationID, singleConversationID } from './values'

/** Changes to what is the user's own, of which this phone keeps a part. `tell` says that a conversation looks different now. */
export function changingOperations(connection: Connection, account: () => LocalAccount | null, tell: (conversationID: string) => void) {
  function drop(holder: LocalAccount, { msgID, ...message }: Message) {
    holder.unsent.drop(msgID)
    tell(conversationIDOf(message))
  }

  async function deleteMessages(msgIDs: string[]): Promise<ChatAnswer> {
    const holder = account()
    if (!holder) return notLoggedIn()
    const unsent = msgIDs.flatMap((msgID) => holder.unsent.get(msgID)?.message ?? [])
    const sent = msgIDs.filter((msgID) => !holder.unsent.get(msgID))
    const answer = sent.length ? await connection.call('deleteMessages', [sent]) : success(undefined)
    if (answer.code !== ChatCode.success) return answer
    holder.copies.removeMessages(sent)
    for (const message of unsent) drop(holder, message)
    return answer
  }

  async function clear(call: 'clearC2CHistory' | 'clearGroupHistory', id: string, conversationID: string): Promise<ChatAnswer> {
    const holder = account()
    const answer = await connection.call(call, [id])
    if (!holder || answer.code !== ChatCode.success) return answer
    holder.copies.clear(conversationID)
    for (const { message } of holder.unsent.in(conversationID)) drop(holder, message)
    return answer
  }

  /** Something of the user's own about a message, such as its translation. */
  async function note(change: Change, values: Partial<Message>): Promise<ChatAnswer> {
    const holder = account()
    if (!holder) return notLoggedIn()
    const [msgID] = change.values
    if (holder.unsent.get(msgID)) {
      holder.unsent.change(msgID, values)
      return success(undefined)
    }
    void holder.copies.changeMessage(msgID, (message) => Object.assign(message, values))
    return holder.changes.make(change)
  }

  return {
    /** Kept here until the service has it. */
    async setConversationDraft(conversationID: string, text: string): Promise<ChatAnswer> {
      const holder = account()
      if (!holder) return notLoggedIn()
      const answer = holder.changes.make({ call: 'setConversationDraft', values: [conversationID, text], at: Date.now() })
      tell(conversationID)
      return answer
    },

    async deleteConversation(conversationID: string): Promise<ChatAnswer> {
      const holder = account()
      const answer = await connection.call('deleteConversation', [conversationID])
      if (answer.code === ChatCode.success) holder?.copies.remove(conversationID)
      return answer
    },

    deleteMessages,
    deleteMessageFromLocalStorage: (msgID: string) => deleteMessages([msgID]),
    clearC2CHistory: (userID: string) => clear('clearC2CHistory', userID, singleConversationID(userID)),
    clearGroupHistory: (groupID: string) => clear('clearGroupHistory', groupID, groupConversationID(groupID)),
    setLocalCustomData: (msgID: string, localCustomData: string) =>
      note({ call: 'setLocalCustomData', values: [msgID, localCustomData], at: Date.now() }, { localCustomData }),
    setLocalCustomInt: (msgID: string, localCustomInt: number) =>
      note({ call: 'setLocalCustomInt', values: [msgID, localCustomInt], at: Date.now() }, { localCustomInt }),
  }
}
