import { debounce } from '../../../core/helpers/debounce'
import { chat, type Message } from '../../../platform/chat'
import { account } from '../../core/account'
import { dataOf, succeeded } from '../../core/answers'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'

/** Messages that become visible within this time share a request. */
const pauseMs = 300

/** Sends read receipts for other members' messages to a group, and loads the receipts of the user's own ones. */
class GroupReceipts {
  private readonly seen = new Set<string>()
  private readonly wanted = new Set<string>()
  private readonly sent = new Set<string>()

  constructor() {
    account.onChange(() => {
      this.seen.clear()
      this.wanted.clear()
      this.sent.clear()
    })
    chat.onSession({ connected: this.syncSoon })
  }

  /** Whether a read receipt still has to be sent for a message. */
  needsReceipt = ({ msgID, groupID, isSelf, needReadReceipt }: Message) =>
    Boolean(groupID && !isSelf && needReadReceipt && !this.sent.has(msgID))

  /** Sends a read receipt, because the message was visible. */
  sendReceipt({ msgID }: Message) {
    this.seen.add(msgID)
    this.syncSoon()
  }

  /** Loads how many members have read a message. Later changes are reported by the chat service. */
  loadReadCount(msgID: string) {
    if (chatGlobalModel.receipts.has(msgID)) return
    this.wanted.add(msgID)
    this.syncSoon()
  }

  private readonly syncSoon = debounce(() => void this.sync(), pauseMs)

  private async sync() {
    const [wanted, seen] = [[...this.wanted], [...this.seen]]
    this.wanted.clear()
    const receipts = wanted.length ? await dataOf(chat.getReadReceipts(wanted)) : []
    for (const receipt of receipts ?? []) chatGlobalModel.receipts.set(receipt.msgID, receipt)
    if (!receipts) for (const msgID of wanted) this.wanted.add(msgID)
    if (!seen.length || !succeeded(await chat.sendReadReceipts(seen))) return
    for (const msgID of seen) {
      this.seen.delete(msgID)
      this.sent.add(msgID)
    }
  }
}
export const groupReceipts = new GroupReceipts()
