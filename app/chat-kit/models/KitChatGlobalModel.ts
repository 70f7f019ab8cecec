import { observableShallow } from 'mobx'
import { ImMessageSendSuccess } from '../../core/events'
import { throttle } from '../../core/helpers/throttle'
import { showErrorToast } from '../../core/pages/toast'
import { chat, conversationIDOf, type Message, MessageStatus, type Receipt, singleConversationID } from '../../platform/chat'
import { account } from '../core/account'
import { type DisplayProfile, hasProfileChanged, watchProfiles } from './displayProfiles'
import { History, type Peer } from './History'
import { typing } from './typing'

/** Shortest time between two updates of the screen while many messages arrive. */
const updateIntervalMs = 100

/** All loaded messages, by id. Components read messages from here, and are drawn again when a message changes. */
class KitChatGlobalModel {
  @observableShallow accessor messages = new Map<string, Message>()
  /** Error codes of the service for messages that could not be sent, by message id. */
  @observableShallow accessor failures = new Map<string, number>()
  /** Read receipts of group messages, by message id. */
  @observableShallow accessor receipts = new Map<string, Receipt>()
  private readonly histories = new Map<string, History>()
  /** Changes from events of the chat service that are not applied yet, oldest first. */
  private readonly pendingChanges: (() => void)[] = []
  /** Names and pictures of senders as of their last message, by conversation and sender. */
  private readonly lastProfiles = new Map<string, DisplayProfile>()
  /** One entry for each open chat page, the top one last. */
  private readonly openChats: { conversationID: string; showLatest(): void }[] = []

  constructor() {
    account.onChange((_, previousID) => previousID && this.clearData())
    watchProfiles((profiles) => {
      for (const message of this.messages.values()) this.applyProfile(message, profiles.get(message.sender))
    })
    chat.onMessages({
      // The service does not store messages without a `seq`. Of these, only typing notices have an effect.
      new: (message) => typing.handleMessage(message) || !message.seq || this.applySoon(() => this.addMessage(message)),
      outgoing: this.handleOutgoing,
      modified: (message) => this.applySoon(() => this.replace(message)),
      revoked: (msgID) => this.applySoon(() => this.revoke(msgID)),
      leaving: (msgIDs, operation) =>
        this.applySoon(() => {
          for (const msgID of msgIDs) this.edit(msgID, { leaving: operation })
        }),
      deleted: (msgIDs) => this.applySoon(() => this.remove(msgIDs)),
      refused: showErrorToast,
      c2cReceipts: (receipts) => this.applySoon(() => this.markRead(receipts)),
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

  /** Returns a function that closes the chat. */
  openChat(page: { conversationID: string; showLatest(): void }): () => void {
    // Messages that arrived while no page showed the chat were not added to its history, so reload it.
    if (!this.findOpenPage(page.conversationID)) this.histories.get(page.conversationID)?.forget()
    this.openChats.push(page)
    return () => {
      this.openChats.splice(this.openChats.indexOf(page), 1)
      const otherPage = this.findOpenPage(page.conversationID)
      // Both pages share the history. The closed one may have moved it to older messages.
      if (otherPage) otherPage.showLatest()
      else this.histories.get(page.conversationID)?.forget()
    }
  }

  /**
   * Called after the service has cleared a conversation. Applies pending changes first, so that their messages are removed too. Then
   * loads the messages that have arrived since the service cleared the conversation.
   */
  clear(peer: Peer) {
    this.applyPending()
    const history = this.historyOf(peer)
    history.clear()
    if (this.findOpenPage(peer.conversationID)) void history.open()
  }

  /** Changes fields of a message, if it is loaded. */
  edit(msgID: string, changes: Partial<Message>) {
    const message = this.messages.get(msgID)
    if (message) this.messages.set(msgID, { ...message, ...changes })
  }

  private findOpenPage = (conversationID: string) => this.openChats.findLast((chat) => chat.conversationID === conversationID)

  private applySoon(change: () => void) {
    this.pendingChanges.push(change)
    this.applyPendingSoon()
  }

  private applyPending() {
    for (const change of this.pendingChanges.splice(0)) change()
  }

  private readonly applyPendingSoon = throttle(() => this.applyPending(), updateIntervalMs)

  /** The history that a message belongs to, if its chat is open. For closed chats, messages are only stored on the phone. */
  private findOpenHistory(message: Message): History | undefined {
    const conversationID = conversationIDOf(message)
    return this.findOpenPage(conversationID) && this.histories.get(conversationID)
  }

  private addMessage(message: Message) {
    const history = this.findOpenHistory(message)
    if (!history) return
    history.put(message)
    this.applySenderProfile(message, history)
    if (!history.isCaughtUp) history.catchUp()
  }

  private revoke(msgID: string) {
    this.edit(msgID, { status: MessageStatus.revoked, leaving: undefined })
    const message = this.messages.get(msgID)
    // `after` keeps a message below all others while it is being sent. Once it is revoked, newer messages have to appear below it.
    if (message && !message.seq) this.addMessage({ ...message, after: undefined })
  }

  /** Shows the user's own messages from the moment they are sent, and stores why they failed. */
  private handleOutgoing = (message: Message, code: number) => {
    const history = this.findOpenHistory(message)
    if (message.seq) this.applySoon(() => this.addMessage(message))
    else if (history?.isLoaded) history.put(message)
    else void history?.loadLocal()
    if (message.status === MessageStatus.sending) return void this.failures.delete(message.msgID)
    if (message.status === MessageStatus.failed) this.failures.set(message.msgID, code)
    ImMessageSendSuccess.fire({ result: code === 0 ? 0 : -1 })
  }

  private remove(msgIDs: string[]) {
    for (const history of this.histories.values()) history.remove(msgIDs)
  }

  /** A new message contains the current name and picture of its sender. Applies them to the sender's earlier messages. */
  private applySenderProfile({ sender, nickName, nameCard, friendRemark, faceUrl }: Message, history: History) {
    const profile = { nickName, nameCard, friendRemark, faceUrl }
    const key = `${history.peer.conversationID} ${sender}`
    const previousProfile = this.lastProfiles.get(key)
    this.lastProfiles.set(key, profile)
    if (previousProfile && !hasProfileChanged(previousProfile, profile)) return
    for (const id of history.knownIDs) {
      const earlierMessage = this.messages.get(id)
      if (earlierMessage?.sender === sender) this.applyProfile(earlierMessage, profile)
    }
  }

  private applyProfile(message: Message, profile: DisplayProfile | undefined) {
    if (profile && hasProfileChanged(message, profile)) this.edit(message.msgID, profile)
  }

  /** Replaces a message, if it is loaded. */
  replace = (message: Message) => {
    if (this.messages.has(message.msgID)) this.messages.set(message.msgID, message)
  }

  /** A receipt means that its message and all before it were read. Marks them backwards, until one is already marked. */
  private markRead(receipts: Receipt[]) {
    for (const { msgID, userID } of receipts) {
      const history = this.histories.get(singleConversationID(userID ?? ''))
      const ids = history?.knownIDs ?? []
      // If the user has deleted the message of the receipt, only the service knows which messages came before it.
      if (history?.isLoaded && !ids.includes(msgID)) void history.refresh()
      for (const id of ids.slice(0, ids.indexOf(msgID) + 1).toReversed()) {
        const { isSelf, isPeerRead, status } = this.messages.get(id)!
        if (isSelf && isPeerRead) break
        if (isSelf && status === MessageStatus.sent) this.edit(id, { isPeerRead: true })
      }
    }
  }

  private clearData = () => {
    this.pendingChanges.length = 0
    this.lastProfiles.clear()
    // Open chats keep their `History`, which is loaded again after the next login.
    for (const [conversationID, history] of this.histories) {
      history.forget()
      if (!this.findOpenPage(conversationID)) this.histories.delete(conversationID)
    }
    this.messages.clear()
    this.failures.clear()
    this.receipts.clear()
  }
}
export const chatGlobalModel = new KitChatGlobalModel()
