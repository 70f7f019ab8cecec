import { debounce } from '../../../core/helpers/debounce'
import { chat, type Message } from '../../../platform/chat'
import { account } from '../../core/account'
import { dataOf, succeeded } from '../../core/responses'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'

/** Messages that become visible within this time share a request. */
const batchDelayMs = 300

/** For groups: sends read receipts for the messages of other members, and loads those for the user's own messages. */
class GroupReceipts {
  private readonly seenIDs = new Set<string>()
  private readonly wantedIDs = new Set<string>()
  private readonly sentIDs = new Set<string>()

  constructor() {
    account.onChange(() => {
      this.seenIDs.clear()
      this.wantedIDs.clear()
      this.sentIDs.clear()
    })
    chat.onSession({ connected: this.syncSoon })
  }

  /** Whether a read receipt still has to be sent for a message. */
  needsReceipt = ({ msgID, groupID, isSelf, needReadReceipt }: Message) =>
    Boolean(groupID && !isSelf && needReadReceipt && !this.sentIDs.has(msgID))

  /** Sends a read receipt, because the message was visible. */
  sendReceipt({ msgID }: Message) {
    this.seenIDs.add(msgID)
    this.syncSoon()
  }

  /** Loads how many members have read a message. Later changes are reported by the chat service. */
  loadReadCount(msgID: string) {
    if (chatGlobalModel.receipts.has(msgID)) return
    this.wantedIDs.add(msgID)
    this.syncSoon()
  }

  private readonly syncSoon = debounce(() => void this.sync(), batchDelayMs)

  private async sync() {
    const [wantedIDs, seenIDs] = [[...this.wantedIDs], [...this.seenIDs]]
    this.wantedIDs.clear()
    const receipts = wantedIDs.length ? await dataOf(chat.getReadReceipts(wantedIDs)) : []
    for (const receipt of receipts ?? []) chatGlobalModel.receipts.set(receipt.msgID, receipt)
    if (!receipts) for (const msgID of wantedIDs) this.wantedIDs.add(msgID)
    if (!seenIDs.length || !succeeded(await chat.sendReadReceipts(seenIDs))) return
    for (const msgID of seenIDs) {
      this.seenIDs.delete(msgID)
      this.sentIDs.add(msgID)
    }
  }
}
export const groupReceipts = new GroupReceipts()
