import { observableShallow } from 'mobx'
import { paced } from '../../core/paced'
import { chat, conversationIDOf, type Message, MessageStatus, type Receipt } from '../../platform/chat'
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
  private readonly arrived: Message[] = []
  /** The chats on the screen, the topmost last. */
  @observableShallow accessor openChats: string[] = []

  constructor() {
    account.begin(this.clearData)
    followLooks((looks) => {
      for (const message of this.messages.values()) this.showAs(message, looks.get(message.sender))
    })
    chat.onMessages({
      new: this.take,
      modified: this.change,
      revoked: (msgID) => this.edit(msgID, { status: MessageStatus.revoked }),
      c2cReceipts: this.markRead,
      groupReceipts: (receipts) => {
        for (const receipt of receipts) this.receipts.set(receipt.msgID, receipt)
      },
    })
  }

  /** The conversation of the chat on top; empty without one. */
  get currentSelectedConv() {
    return this.openChats.at(-1) ?? ''
  }

  historyOf(peer: Peer): History {
    const history = this.histories.get(peer.conversationID) ?? new History(peer, this.messages)
    this.histories.set(peer.conversationID, history)
    return history
  }

  /** Answers what closes the chat again. */
  openChat(conversationID: string): () => void {
    this.openChats.push(conversationID)
    return () => {
      const place = this.openChats.lastIndexOf(conversationID)
      if (place >= 0) this.openChats.splice(place, 1)
      const history = this.histories.get(conversationID)
      if (!this.openChats.includes(conversationID)) history?.trim()
      // A second page of the same chat may have left it in the past.
      else void history?.showNewest()
    }
  }

  /** A message that is on its way out stands in its chat at once. */
  show(message: Message) {
    const history = this.histories.get(conversationIDOf(message))
    if (history?.isLoaded) history.add(message)
  }

  /** A message that had failed is on its way out again, behind those that came in the meantime. */
  sendAgain(message: Message) {
    this.edit(message.msgID, { status: MessageStatus.sending })
    this.histories.get(conversationIDOf(message))?.moveToEnd(message.msgID)
  }

  /** Changes what is known of a message, where it is loaded. */
  edit(msgID: string, changes: Partial<Message>) {
    const message = this.messages.get(msgID)
    if (message) this.messages.set(msgID, { ...message, ...changes })
  }

  /** Only a chat that is open, or was, follows its messages here; the phone keeps those of the others. */
  private take = (message: Message) => {
    if (typing.take(message)) return
    this.arrived.push(message)
    this.showArrived()
  }

  private readonly showArrived = paced(() => {
    for (const message of this.arrived.splice(0)) {
      this.show(message)
      this.showSenderAsIn(message)
    }
  }, burstMs)

  /** A message tells what its sender is called by now: so do those that came before it. */
  private showSenderAsIn(message: Message) {
    const { sender, nickName, nameCard, friendRemark, faceUrl } = message
    for (const id of this.histories.get(conversationIDOf(message))?.ids ?? []) {
      const earlier = this.messages.get(id)
      if (earlier?.sender === sender) this.showAs(earlier, { nickName, nameCard, friendRemark, faceUrl })
    }
  }

  private showAs(message: Message, looks: Looks | undefined) {
    if (looks && isChanged(message, looks)) this.edit(message.msgID, looks)
  }

  /** The message as the service has it now, where it is loaded. */
  change = (message: Message) => {
    if (this.messages.has(message.msgID)) this.messages.set(message.msgID, message)
  }

  private markRead = (receipts: Receipt[]) => {
    const readers = new Set(receipts.map(({ userID }) => userID))
    for (const { msgID, userID, groupID, isSelf, isPeerRead } of this.messages.values())
      if (isSelf && !isPeerRead && !groupID && readers.has(userID)) this.edit(msgID, { isPeerRead: true })
  }

  private clearData = () => {
    this.arrived.length = 0
    // Chats that are open stay, and load anew once the service is there.
    for (const [conversationID, history] of this.histories) {
      history.forget()
      if (!this.openChats.includes(conversationID)) this.histories.delete(conversationID)
    }
    this.messages.clear()
    this.failures.clear()
    this.receipts.clear()
  }
}
export const chatGlobalModel = new KitChatGlobalModel()
