import { chat } from '../../../../platform/chat'
import { account } from '../../../core/account'
import { dataOf } from '../../../core/responses'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'

/** Loads quoted messages that are not in the loaded history. */
class QuotedMessages {
  /** Ids whose request is pending, or whose message was not found. */
  private readonly requestedIDs = new Set<string>()
  private nextIDs: string[] = []

  constructor() {
    account.onChange(() => this.requestedIDs.clear())
    // Offline, only messages on this phone are found. Once connected, the missing ones are requested again.
    chat.onSession({
      connected: () => {
        const missingIDs = [...this.requestedIDs]
        this.requestedIDs.clear()
        missingIDs.forEach(this.fetch)
      },
    })
  }

  /** Loads a message. Calls at the same time share a request. */
  fetch = (msgID: string) => {
    if (this.requestedIDs.has(msgID)) return
    this.requestedIDs.add(msgID)
    if (this.nextIDs.push(msgID) === 1) queueMicrotask(this.fetchNext)
  }

  private fetchNext = async () => {
    const msgIDs = this.nextIDs
    this.nextIDs = []
    const foundMessages = await dataOf(chat.findMessages(msgIDs))
    for (const message of foundMessages ?? []) chatGlobalModel.messages.set(message.msgID, message)
    for (const msgID of foundMessages ? foundMessages.map((message) => message.msgID) : msgIDs) this.requestedIDs.delete(msgID)
  }
}
export const quotedMessages = new QuotedMessages()
