import { serverClock } from '../serverClock'
import type { SignalGroup } from '../signal'
import type { Connection } from './line/Connection'
import type { FileCopies } from './phone/FileCopies'
import type { LocalAccount } from './phone/LocalAccount'
import { type Change, leavingBy } from './phone/PendingChanges'
import { type ChatAnswer, ChatCode, notLoggedIn, success } from './protocol/answer'
import type { ChatEvents } from './protocol/events'
import { conversationIDOf, type Message } from './protocol/message'
import { groupConversationID, singleConversationID } from './protocol/values'

interface ChangingParts {
  connection: Connection
  account(): LocalAccount | null
  fileCopies: FileCopies
  events: SignalGroup<ChatEvents['messages']>
  /** Tells that a conversation looks different now. */
  tell(conversationID: string): void
}

const isDone = ({ code }: ChatAnswer) => code === ChatCode.success

/** Changes that this phone keeps for the service, and those of which it keeps a part. */
export function changingOperations({ connection, account, fileCopies, events, tell }: ChangingParts) {
  function drop(holder: LocalAccount, { msgID, ...message }: Message) {
    holder.unsent.drop(msgID)
    tell(conversationIDOf(message))
  }

  /** The service has said whether messages may go. */
  function ended(change: Change, answer: ChatAnswer) {
    const left = leavingBy(change)
    if (!left) return
    const { msgIDs, how } = left
    if (!isDone(answer)) events.fire('leaving', msgIDs)
    else if (how === 'delete') {
      void account()?.copies.removeMessages(msgIDs)
      events.fire('deleted', msgIDs)
    } else {
      void account()?.copies.revoke(msgIDs[0]!)
      events.fire('revoked', msgIDs[0]!)
    }
  }

  /** Keeps a change on this phone until the service has it. */
  async function carryOut(change: Change): Promise<ChatAnswer> {
    const holder = account()
    if (!holder) return notLoggedIn()
    const left = leavingBy(change)
    if (left) events.fire('leaving', left.msgIDs, left.how)
    const answer = await holder.changes.make(change)
    if (answer) ended(change, answer)
    return answer ?? success(undefined)
  }

  async function revokeMessage(msgID: string): Promise<ChatAnswer> {
    const holder = account()
    const unsent = holder?.unsent.get(msgID)
    if (!holder || !unsent) return carryOut({ call: 'revokeMessage', values: [msgID] })
    drop(holder, unsent.message)
    events.fire('revoked', msgID)
    return success(undefined)
  }

  async function deleteMessages(msgIDs: string[]): Promise<ChatAnswer> {
    const holder = account()
    if (!holder) return notLoggedIn()
    const unsent = msgIDs.flatMap((msgID) => holder.unsent.get(msgID)?.message ?? [])
    for (const message of unsent) drop(holder, message)
    if (unsent.length)
      events.fire(
        'deleted',
        unsent.map(({ msgID }) => msgID),
      )
    const sent = msgIDs.filter(
      (msgID) => unsent.every((message) => message.msgID !== msgID) && holder.changes.leavingOf(msgID) !== 'delete',
    )
    return sent.length ? carryOut({ call: 'deleteMessages', values: [sent] }) : success(undefined)
  }

  async function clear(call: 'clearC2CHistory' | 'clearGroupHistory', id: string, conversationID: string): Promise<ChatAnswer> {
    const holder = account()
    const unsent = holder?.unsent.listOf(conversationID) ?? [] // what is written from now on stays
    const answer = await connection.call(call, [id])
    if (!holder || !isDone(answer)) return answer
    holder.copies.clear(conversationID)
    for (const { message } of unsent) drop(holder, message)
    return answer
  }

  /** Something of the user's own about a message, such as its translation. */
  async function note(change: Change & { values: [msgID: string, value: unknown] }, values: Partial<Message>): Promise<ChatAnswer> {
    const holder = account()
    if (!holder) return notLoggedIn()
    const [msgID] = change.values
    if (holder.unsent.get(msgID)) {
      holder.unsent.change(msgID, values)
      return success(undefined)
    }
    void holder.copies.changeMessage(msgID, (message) => Object.assign(message, values))
    return carryOut(change)
  }

  return {
    /** Brings to the service what has waited for it. */
    catchUp: () =>
      account()?.changes.flush((change, answer) => {
        ended(change, answer)
        if (leavingBy(change) && !isDone(answer)) events.fire('refused', answer.desc)
      }),

    async setConversationDraft(conversationID: string, text: string): Promise<ChatAnswer> {
      const answer = carryOut({ call: 'setConversationDraft', values: [conversationID, text], at: serverClock.now })
      tell(conversationID)
      return answer
    },
    markC2CRead: (...values: [userID: string, upTo?: number]) => carryOut({ call: 'markC2CRead', values }),
    markGroupRead: (...values: [groupID: string, upTo?: number]) => carryOut({ call: 'markGroupRead', values }),

    async deleteConversation(conversationID: string): Promise<ChatAnswer> {
      const holder = account()
      const answer = await connection.call('deleteConversation', [conversationID])
      if (!holder || !isDone(answer)) return answer
      holder.copies.remove(conversationID)
      fileCopies.remove(conversationID, holder.unsent.needs).catch(() => {}) // without a disk there are none
      return answer
    },

    revokeMessage,
    deleteMessages,
    deleteMessageFromLocalStorage: (msgID: string) => deleteMessages([msgID]),
    clearC2CHistory: (userID: string) => clear('clearC2CHistory', userID, singleConversationID(userID)),
    clearGroupHistory: (groupID: string) => clear('clearGroupHistory', groupID, groupConversationID(groupID)),
    setLocalCustomData: (msgID: string, localCustomData: string) =>
      note({ call: 'setLocalCustomData', values: [msgID, localCustomData] }, { localCustomData }),
    setLocalCustomInt: (msgID: string, localCustomInt: number) =>
      note({ call: 'setLocalCustomInt', values: [msgID, localCustomInt] }, { localCustomInt }),
  }
}
