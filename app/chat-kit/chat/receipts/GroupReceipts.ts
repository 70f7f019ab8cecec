import { debounce } from '../../../core/helpers/debounce'
import { chat, type Message } from '../../../platform/chat'
import { account } from '../../core/account'
import { dataOf, succeeded } from '../../core/answers'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'

/** What comes into sight together is told, and asked for, at once. */
const pauseMs = 300

/** Tells others that their messages to a group have been read, and learns how many have read one's own. */
class GroupReceipts {
  private readonly seen = new Set<string>()
  private readonly asked = new Set<string>()
  private readonly told = new Set<string>()

  constructor() {
    account.begin(() => {
      this.seen.clear()
      this.asked.clear()
      this.told.clear()
    })
    chat.onSession({ connected: this.goOnSoon })
  }

  /** Whether its sender wants to know when it has been read. */
  isAwaited = ({ msgID, groupID, isSelf, needReadReceipt }: Message) =>
    Boolean(groupID && !isSelf && needReadReceipt && !this.told.has(msgID))

  /** A message has stood on the screen. */
  see({ msgID }: Message) {
    this.seen.add(msgID)
    this.goOnSoon()
  }

  /** What changes later is reported by the service. */
  ask(msgID: string) {
    if (chatGlobalModel.receipts.has(msgID)) return
    this.asked.add(msgID)
    this.goOnSoon()
  }

  private readonly goOnSoon = debounce(() => void this.goOn(), pauseMs)

  private async goOn() {
    const [asked, seen] = [[...this.asked], [...this.seen]]
    this.asked.clear()
    if (asked.length)
      for (const receipt of (await dataOf(chat.getReadReceipts(asked))) ?? []) chatGlobalModel.receipts.set(receipt.msgID, receipt)
    if (!seen.length || !succeeded(await chat.sendReadReceipts(seen))) return
    for (const msgID of seen) {
      this.seen.delete(msgID)
      this.told.add(msgID)
    }
  }
}
export const groupReceipts = new GroupReceipts()
