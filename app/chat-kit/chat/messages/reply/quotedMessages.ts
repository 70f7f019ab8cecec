import { chat } from '../../../../platform/chat'
import { account } from '../../../core/account'
import { dataOf } from '../../../core/answers'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'

/** Fetches messages that are quoted, and not among those that the chat has loaded. */
class QuotedMessages {
  /** Waited for, or gone for good. */
  private readonly asked = new Set<string>()
  private next: string[] = []

  constructor() {
    account.begin(() => this.asked.clear())
    // Until then this phone alone has answered.
    chat.onSession({
      connected: () => {
        const missing = [...this.asked]
        this.asked.clear()
        missing.forEach(this.fetch)
      },
    })
  }

  /** What is asked for at the same time comes together. */
  fetch = (msgID: string) => {
    if (this.asked.has(msgID)) return
    this.asked.add(msgID)
    if (this.next.push(msgID) === 1) queueMicrotask(this.fetchNext)
  }

  private fetchNext = async () => {
    const msgIDs = this.next
    this.next = []
    const found = await dataOf(chat.findMessages(msgIDs))
    for (const message of found ?? []) chatGlobalModel.messages.set(message.msgID, message)
    for (const msgID of found ? found.map((message) => message.msgID) : msgIDs) this.asked.delete(msgID)
  }
}
export const quotedMessages = new QuotedMessages()
