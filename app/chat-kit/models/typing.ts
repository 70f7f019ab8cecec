import { observableShallow } from 'mobx'
import { chat, type Message } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf } from '../core/answers'
import { canShowTyping, typingMark, typingOf, typingStatus } from './customData'

/** A little longer than the pause between two notices, so that it does not flicker while somebody types on. */
const showMs = 6000
const capableMs = 30_000

/** Ids that stay in a set for a while, and longer with each new mark. */
class Marks {
  @observableShallow accessor ids = new Set<string>()
  private readonly timers = new Map<string, ReturnType<typeof setTimeout>>()

  constructor(private readonly ms: number) {}

  set(id: string, on: boolean) {
    clearTimeout(this.timers.get(id))
    if (!on) return void this.ids.delete(id)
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

/** Who types in a single chat, and whom we tell that we do. */
class Typing {
  private readonly typing = new Marks(showMs)
  private readonly capable = new Marks(capableMs)

  constructor() {
    account.begin(() => {
      this.typing.clear()
      this.capable.clear()
    })
  }

  isTyping = (userID: string) => this.typing.ids.has(userID)

  /** Whether the message did nothing but tell that somebody types; such a message is shown nowhere. */
  take(message: Message): boolean {
    if (!message.groupID && canShowTyping(message)) this.capable.set(message.sender, true)
    const isTyping = typingOf(message)
    // Whoever has sent a message has stopped typing it.
    if (!message.groupID) this.typing.set(message.sender, isTyping ?? false)
    return isTyping !== null
  }

  /** Tells the other side, where its app shows such things. */
  async sendEditStatusMessage(isTyping: boolean, userID: string) {
    if (!this.capable.ids.has(userID)) return
    const created = await dataOf(chat.createCustom(typingStatus(isTyping)))
    if (!created) return
    await chat.sendMessage({
      id: created.id,
      receiver: userID,
      groupID: '',
      priority: 'normal',
      onlineUserOnly: true,
      needReadReceipt: false,
      cloudCustomData: typingMark,
    })
  }
}
export const typing = new Typing()
