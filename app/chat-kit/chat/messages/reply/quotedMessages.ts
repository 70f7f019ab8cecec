import { chat } from '../../../../platform/chat'
import { account } from '../../../core/account'
import { dataOf } from '../../../core/answers'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'

/** Loads quoted messages that are not in the loaded history. */
class QuotedMessages {
  /** Ids whose request is pending, or whose message was not found. */
  private readonly requested = new Set<string>()
  private next: string[] = []

  constructor() {
    account.onChange(() => this.requested.clear())
    // Offline, only messages on this phone are found, so the missing ones are requested again.
    chat.onSession({
      connected: () => {
        const missing = [...this.requested]
        this.requested.clear()
        missing.forEach(this.fetch)
      },
    })
  }

  /** Loads a message. Calls at the same time share a request. */
  fetch = (msgID: string) => {
    if (this.requested.has(msgID)) return
    this.requested.add(msgID)
    if (this.next.push(msgID) === 1) queueMicrotask(this.fetchNext)
  }

  private fetchNext = async () => {
    const msgIDs = this.next
    this.next = []
    const found = await dataOf(chat.findMessages(msgIDs))
    for (const message of found ?? []) chatGlobalModel.messages.set(message.msgID, message)
    for (const msgID of found ? found.map((message) => message.msgID) : msgIDs) this.requested.delete(msgID)
  }
}
export const quotedMessages = new QuotedMessages()
