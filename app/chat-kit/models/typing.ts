import { observableShallow } from 'mobx'
import { chat, type Message } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/responses'
import { canShowTyping, readTypingNotice, typingStatus, typingSupportData } from './customData'

/** How long another user is shown as typing after a notice. Longer than the interval of the notices, to avoid flickering. */
const typingTimeoutMs = 6000
const capableTimeoutMs = 30_000

/** A set of ids that expire after `ms`. Setting an id again restarts its time. */
class ExpiringIds {
  @observableShallow accessor ids = new Set<string>()
  private readonly timers = new Map<string, ReturnType<typeof setTimeout>>()

  constructor(private readonly ms: number) {}

  set(id: string, isOn: boolean) {
    clearTimeout(this.timers.get(id))
    if (!isOn) return void this.ids.delete(id)
    this.ids.add(id)
    this.timers.set(
      id,
      setTimeout(() => this.ids.delete(id), this.ms),
    )
  }

  clear() {
    for (const timer of this.timers.values()) clearTimeout(timer)
    this.ids.clear()
  }
}

/** Tracks who is typing in single chats, and which users have an app that shows it. */
class Typing {
  private readonly typingUsers = new ExpiringIds(typingTimeoutMs)
  private readonly capableUsers = new ExpiringIds(capableTimeoutMs)

  constructor() {
    account.onChange(() => {
      this.typingUsers.clear()
      this.capableUsers.clear()
    })
  }

  isTyping = (userID: string) => this.typingUsers.ids.has(userID)

  /** Updates the typing state. Returns whether the message is only a typing notice, which is not shown. */
  handleMessage(message: Message): boolean {
    if (!message.groupID && canShowTyping(message)) this.capableUsers.set(message.sender, true)
    const isTyping = readTypingNotice(message)
    // Any other message means that its sender has stopped typing.
    if (!message.groupID) this.typingUsers.set(message.sender, isTyping ?? false)
    return isTyping !== null
  }

  /** Tells the other user that this one is typing or has stopped, if their app can show it. */
  async sendEditStatusMessage(isTyping: boolean, userID: string) {
    if (!this.capableUsers.ids.has(userID)) return
    const createdMessage = await dataOf(chat.createCustom(typingStatus(isTyping)))
    if (!createdMessage) return
    await chat.sendMessage({
      id: createdMessage.id,
      receiver: userID,
      groupID: '',
      priority: 'normal',
      onlineUserOnly: true,
      needReadReceipt: false,
      cloudCustomData: typingSupportData,
    })
  }
}
export const typing = new Typing()
