import { serverClock } from '../serverClock'
import type { SignalGroup } from '../signal'
import type { Connection } from './line/Connection'
import type { FileCopies } from './phone/FileCopies'
import type { LocalAccount } from './phone/LocalAccount'
import { findAnnotation, findRemoval, type PendingChange } from './phone/PendingChanges'
import { isBeingSent } from './phone/Unsent'
import type { ChatEvents } from './protocol/events'
import { conversationIDOf, type Message } from './protocol/message'
import { ChatCode, type ChatResponse, notLoggedIn, success } from './protocol/response'
import { groupConversationID, singleConversationID } from './protocol/values'

interface ChangingParts {
  connection: Connection
  account(): LocalAccount | null
  fileCopies: FileCopies
  events: SignalGroup<ChatEvents['messages']>
  /** Notifies listeners that local data of a conversation has changed. */
  notifyConversationChanged(conversationID: string): void
}

const isSuccess = ({ code }: ChatResponse) => code === ChatCode.success

/** Operations that change chats. Most are queued on this phone while offline; deleting or clearing a chat is not. */
export function changingOperations({ connection, account, fileCopies, events, notifyConversationChanged }: ChangingParts) {
  function dropUnsent(localAccount: LocalAccount, { msgID, ...message }: Message) {
    localAccount.unsent.drop(msgID)
    notifyConversationChanged(conversationIDOf(message))
  }

  /** Applies the response to a change of messages: an annotation, a revoke or a delete. */
  function applyResponse(change: PendingChange, response: ChatResponse) {
    const annotation = findAnnotation(change)
    if (annotation && isSuccess(response))
      void account()?.copies.changeMessage(annotation.msgID, (message) => Object.assign(message, annotation.fields))
    const removal = findRemoval(change)
    if (!removal) return
    const { msgIDs, how } = removal
    if (!isSuccess(response)) events.fire('leaving', msgIDs)
    else if (how === 'delete') {
      void account()?.copies.removeMessages(msgIDs)
      events.fire('deleted', msgIDs)
    } else {
      void account()?.copies.revoke(msgIDs[0]!)
      events.fire('revoked', msgIDs[0]!)
    }
  }

  /** Queues a change on this phone until the service has responded to it. */
  async function queueChange(change: PendingChange): Promise<ChatResponse> {
    const localAccount = account()
    if (!localAccount) return notLoggedIn()
    const removal = findRemoval(change)
    if (removal) events.fire('leaving', removal.msgIDs, removal.how)
    const response = await localAccount.changes.enqueue(change)
    if (response) applyResponse(change, response)
    return response ?? success(undefined)
  }

  async function revokeMessage(msgID: string): Promise<ChatResponse> {
    const localAccount = account()
    const unsent = localAccount?.unsent.get(msgID)
    if (!localAccount || !unsent) return queueChange({ call: 'revokeMessage', values: [msgID] })
    dropUnsent(localAccount, unsent.message)
    events.fire('revoked', msgID)
    return success(undefined)
  }

  async function deleteMessages(msgIDs: string[]): Promise<ChatResponse> {
    const localAccount = account()
    if (!localAccount) return notLoggedIn()
    const unsentMessages = msgIDs.flatMap((msgID) => localAccount.unsent.get(msgID)?.message ?? [])
    for (const message of unsentMessages) dropUnsent(localAccount, message)
    if (unsentMessages.length)
      events.fire(
        'deleted',
        unsentMessages.map(({ msgID }) => msgID),
      )
    const sentIDs = msgIDs.filter(
      (msgID) => unsentMessages.every((message) => message.msgID !== msgID) && localAccount.changes.removalOf(msgID) !== 'delete',
    )
    return sentIDs.length ? queueChange({ call: 'deleteMessages', values: [sentIDs] }) : success(undefined)
  }

  async function clearHistory(call: 'clearC2CHistory' | 'clearGroupHistory', id: string, conversationID: string): Promise<ChatResponse> {
    const localAccount = account()
    // Clearing a chat also discards its refused messages, but not those that are written or sent again meanwhile.
    const refusedMessages = localAccount?.unsent.listOf(conversationID).filter((unsent) => !isBeingSent(unsent)) ?? []
    const response = await connection.call(call, [id])
    if (!localAccount || !isSuccess(response)) return response
    localAccount.copies.clear(conversationID)
    for (const unsent of localAccount.unsent.listOf(conversationID))
      if (refusedMessages.includes(unsent)) dropUnsent(localAccount, unsent.message)
    return response
  }

  /** Sets data of a message for this user only, such as its translation. */
  async function annotate(change: PendingChange): Promise<ChatResponse> {
    const { msgID, fields } = findAnnotation(change)!
    const { unsent } = account() ?? {}
    if (!unsent?.get(msgID)) return queueChange(change)
    unsent.change(msgID, fields)
    return success(undefined)
  }

  return {
    annotate,
    /** Sends the queued changes after reconnecting. */
    sendQueuedChanges: () =>
      account()?.changes.flush((change, response) => {
        applyResponse(change, response)
        if (findRemoval(change) && !isSuccess(response)) events.fire('refused', response.desc)
      }),

    async setConversationDraft(conversationID: string, text: string): Promise<ChatResponse> {
      const response = queueChange({ call: 'setConversationDraft', values: [conversationID, text], at: serverClock.now })
      notifyConversationChanged(conversationID)
      return response
    },
    markC2CRead: (...values: [userID: string, upTo?: number]) => queueChange({ call: 'markC2CRead', values }),
    markGroupRead: (...values: [groupID: string, upTo?: number]) => queueChange({ call: 'markGroupRead', values }),

    async deleteConversation(conversationID: string): Promise<ChatResponse> {
      const localAccount = account()
      const response = await connection.call('deleteConversation', [conversationID])
      if (!localAccount || !isSuccess(response)) return response
      localAccount.copies.remove(conversationID)
      fileCopies.remove(conversationID, localAccount.unsent.needs).catch(() => {}) // fails without a `disk`, but then no files exist
      return response
    },

    revokeMessage,
    deleteMessages,
    deleteMessageFromLocalStorage: (msgID: string) => deleteMessages([msgID]),
    clearC2CHistory: (userID: string) => clearHistory('clearC2CHistory', userID, singleConversationID(userID)),
    clearGroupHistory: (groupID: string) => clearHistory('clearGroupHistory', groupID, groupConversationID(groupID)),
    setLocalCustomData: (msgID: string, localCustomData: string) =>
      annotate({ call: 'setLocalCustomData', values: [msgID, localCustomData] }),
    setLocalCustomInt: (msgID: string, localCustomInt: number) => annotate({ call: 'setLocalCustomInt', values: [msgID, localCustomInt] }),
  }
}
