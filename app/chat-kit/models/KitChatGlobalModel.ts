import { observableShallow } from 'mobx'
import { ImMessageSendSuccess } from '../../core/events'
import { paced } from '../../core/helpers/paced'
import { refuse } from '../../core/pages/toast'
import { chat, conversationIDOf, type Message, MessageStatus, type Receipt, singleConversationID } from '../../platform/chat'
import { account } from '../core/account'
import { History, type Peer } from './History'
import { followLooks, isChanged, type Looks } from './looks'
import { typing } from './typing'

/** In a lively group the screen follows this often. */
const burstMs = 100

/**
 * The one home of all loaded messages. Whoever shows a message reads it here by its id, and is drawn anew when the
 * service reports that it has changed.
 */
class KitChatGlobalModel {
  @observableShallow accessor messages = new Map<string, Message>()
  /** Why messages could not be sent: the service's code. */
  @observableShallow accessor failures = new Map<string, number>()
  /** How many have read a message of a group. */
  @observableShallow accessor receipts = new Map<string, Receipt>()
  private readonly histories = new Map<string, History>()
  /** What is still to be shown of what the service has told, in its order. */
  private readonly told: (() => void)[] = []
  /** How the senders of each conversation looked with their last message. */
  private readonly lastLooks = new Map<string, Looks>()
  /** One for each chat that is open, the last one on top. */
  private readonly openChats: { conversationID: string; showLatest(): void }[] = []

  constructor() {
    account.begin((_, before) => before && this.clearData())
    followLooks((looks) => {
      for (const message of this.messages.values()) this.showAs(message, looks.get(message.sender))
    })
    chat.onMessages({
      // What has no number is kept by nobody: of that, only typing marks show.
      new: (message) => typing.take(message) || !message.seq || this.hear(() => this.take(message)),
      outgoing: this.follow,
      modified: (message) => this.hear(() => this.change(message)),
      revoked: (msgID) => this.hear(() => this.revoke(msgID)),
      leaving: (msgIDs, how) =>
        this.hear(() => {
          for (const msgID of msgIDs) this.edit(msgID, { leaving: how })
        }),
      deleted: (msgIDs) => this.hear(() => this.remove(msgIDs)),
      refused: refuse,
      c2cReceipts: (receipts) => this.hear(() => this.markRead(receipts)),
      groupReceipts: (receipts) => {
        for (const receipt of receipts) this.receipts.set(receipt.msgID, receipt)
      },
    })
  }

  historyOf(peer: Peer): History {
    const history = this.histories.get(peer.conversationID) ?? new History(peer, this.messages)
    this.histories.set(peer.conversationID, history)
    return history
  }

  /** Answers what closes the chat again. */
  openChat(chat: { conversationID: string; showLatest(): void }): () => void {
    // What came for a page that had gone by then has not been followed.
    if (!this.openPage(chat.conversationID)) this.histories.get(chat.conversationID)?.forget()
    this.openChats.push(chat)
    return () => {
      this.openChats.splice(this.openChats.indexOf(chat), 1)
      const other = this.openPage(chat.conversationID)
      // Another page of the same chat has been wherever this one went.
      if (other) other.showLatest()
      else this.histories.get(chat.conversationID)?.forget()
    }
  }

  /** The conversation has been emptied, also of what was still to be shown. What has come or was written since the service did so stays. */
  clear(peer: Peer) {
    this.showAllTold()
    const history = this.historyOf(peer)
    history.clear()
    if (this.openPage(peer.conversationID)) void history.open()
  }

  /** Changes what is known of a message, where it is loaded. */
  edit(msgID: string, changes: Partial<Message>) {
    const message = this.messages.get(msgID)
    if (message) this.messages.set(msgID, { ...message, ...changes })
  }

  private openPage = (conversationID: string) => this.openChats.findLast((chat) => chat.conversationID === conversationID)

  private hear(show: () => void) {
    this.told.push(show)
    this.showTold()
  }

  private showAllTold() {
    for (const show of this.told.splice(0)) show()
  }

  private readonly showTold = paced(() => this.showAllTold(), burstMs)

  /** Only a chat that is open follows its messages here; the phone keeps those of the others. */
  private openHistoryOf(message: Message): History | undefined {
    const conversationID = conversationIDOf(message)
    return this.openPage(conversationID) && this.histories.get(conversationID)
  }

  private take(message: Message) {
    const history = this.openHistoryOf(message)
    if (!history) return
    history.put(message)
    this.showSenderAsIn(message, history)
    if (!history.isCaughtUp) history.catchUp()
  }

  private revoke(msgID: string) {
    this.edit(msgID, { status: MessageStatus.revoked, leaving: undefined })
    const message = this.messages.get(msgID)
    if (message && !message.seq) this.take({ ...message, after: undefined }) // it is on its way no longer
  }

  /** The account's own message stands in its chat from the moment at which it is written. */
  private follow = (message: Message, code: number) => {
    const history = this.openHistoryOf(message)
    if (message.seq) this.hear(() => this.take(message))
    else if (history?.isLoaded) history.put(message)
    else void history?.showKnown()
    if (message.status === MessageStatus.sending) return void this.failures.delete(message.msgID)
    if (message.status === MessageStatus.failed) this.failures.set(message.msgID, code)
    ImMessageSendSuccess.fire({ result: code === 0 ? 0 : -1 })
  }

  private remove(msgIDs: string[]) {
    for (const history of this.histories.values()) history.remove(msgIDs)
  }

  /** A message tells what its sender is called by now: so do those that came before it. */
  private showSenderAsIn({ sender, nickName, nameCard, friendRemark, faceUrl }: Message, history: History) {
    const looks = { nickName, nameCard, friendRemark, faceUrl }
    const key = `${history.peer.conversationID} ${sender}`
    const known = this.lastLooks.get(key)
    this.lastLooks.set(key, looks)
    if (known && !isChanged(known, looks)) return
    for (const id of history.knownIDs) {
      const earlier = this.messages.get(id)
      if (earlier?.sender === sender) this.showAs(earlier, looks)
    }
  }

  private showAs(message: Message, looks: Looks | undefined) {
    if (looks && isChanged(message, looks)) this.edit(message.msgID, looks)
  }

  /** The message as the service has it now, where it is loaded. */
  change = (message: Message) => {
    if (this.messages.has(message.msgID)) this.messages.set(message.msgID, message)
  }

  /** One receipt tells that its message has been read, and all before it, up to what is marked already. */
  private markRead(receipts: Receipt[]) {
    for (const { msgID, userID } of receipts) {
      const history = this.histories.get(singleConversationID(userID ?? ''))
      const ids = history?.knownIDs ?? []
      if (history?.isLoaded && !ids.includes(msgID)) void history.refresh() // the user has deleted it: only the service knows what came before
      for (const id of ids.slice(0, ids.indexOf(msgID) + 1).toReversed()) {
        const { isSelf, isPeerRead, status } = this.messages.get(id)!
        if (isSelf && isPeerRead) break
        if (isSelf && status === MessageStatus.sent) this.edit(id, { isPeerRead: true })
      }
    }
  }

  private clearData = () => {
    this.told.length = 0
    this.lastLooks.clear()
    // Chats that are open stay, and load anew once the service is there.
    for (const [conversationID, history] of this.histories) {
      history.forget()
      if (!this.openPage(conversationID)) this.histories.delete(conversationID)
    }
    this.messages.clear()
    this.failures.clear()
    this.receipts.clear()
  }
}
export const chatGlobalModel = new KitChatGlobalModel()
