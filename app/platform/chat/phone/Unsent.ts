import { behindAll, conversationIDOf, type Message } from '../protocol/message'
import type { HistoryQuery, Sending } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'
import type { NewMessage } from '../sending/MessageFactory'

export interface UnsentMessage extends NewMessage {
  sending: Sending
  /** The time of sending in milliseconds, made unique so that messages can be sorted by it. */
  order: number
  /** The service may have received the message, although no response arrived. */
  isTried?: boolean
  /** The user has deleted or revoked the message. If the service has received it, it must be revoked there. */
  isDropped?: boolean
}

const sortKeyOf = ({ seq, after = behindAll }: Message) => Number(seq) || after
const inOrder = (one: UnsentMessage, other: UnsentMessage) => sortKeyOf(one.message) - sortKeyOf(other.message) || one.order - other.order

export const isBeingSent = ({ message, isDropped }: UnsentMessage) => message.status === MessageStatus.sending && !isDropped

/**
 * Messages that the service has not accepted, kept across restarts. Pending messages are shown last, refused ones where they
 * were when the service refused them.
 */
export class Unsent {
  private readonly all = new Map<string, UnsentMessage>()
  private readonly threads = new Map<string, Set<UnsentMessage>>()
  private lastOrder = 0

  /** `keep` saves a message or, called without one, removes it. */
  constructor(
    known: (UnsentMessage & { after?: number })[],
    private readonly keep: (msgID: string, unsent?: UnsentMessage) => void,
  ) {
    for (const { after = behindAll, ...unsent } of known.sort((one, other) => one.order - other.order)) {
      unsent.message.after ??= Math.min(after, behindAll) // older builds stored `after` beside the message
      this.put({ ...unsent, isTried: true })
    }
  }

  /** Adds a message behind all others, even if it was refused before. */
  add(unsent: Omit<UnsentMessage, 'order'>): UnsentMessage {
    this.takeOut(unsent.message.msgID)
    const order = Math.max(this.lastOrder + 1, Date.now())
    const added = this.put({ ...unsent, order })
    added.message.after = behindAll
    this.keep(unsent.message.msgID, added)
    return added
  }

  get(msgID: string): UnsentMessage | undefined {
    const unsent = this.all.get(msgID)
    return unsent?.isDropped ? undefined : unsent
  }

  /** Pending messages, in the order in which they were sent. */
  onTheirWay = () => [...this.all.values()].filter(isBeingSent)

  /** Marks a message as refused. From now on it is shown behind the message whose `seq` is `after`. */
  fail(msgID: string, after: number) {
    this.change(msgID, { status: MessageStatus.failed, after })
  }

  change(msgID: string, values: Partial<Message>) {
    const unsent = this.all.get(msgID)
    if (!unsent) return
    Object.assign(unsent.message, values)
    this.keep(msgID, unsent)
  }

  remove(msgID: string): UnsentMessage | undefined {
    const unsent = this.takeOut(msgID)
    if (unsent) this.keep(msgID)
    return unsent
  }

  /** Discards a message. One that may have reached the service is only marked, to be revoked there later. */
  drop(msgID: string) {
    const unsent = this.all.get(msgID)
    if (!unsent?.isTried) return void this.remove(msgID)
    unsent.isDropped = true
    this.keep(msgID, unsent)
  }

  isDropped = (msgID: string) => !!this.all.get(msgID)?.isDropped
  dropped = () => [...this.all.values()].flatMap(({ isDropped, message }) => (isDropped ? message.msgID : []))

  /** The visible unsent messages of a conversation, oldest first. */
  listOf = (conversationID: string) => [...(this.threads.get(conversationID) ?? [])].filter(({ isDropped }) => !isDropped).sort(inOrder)
  lastOf = (conversationID: string) => this.listOf(conversationID).at(-1)

  /** Whether an unsent message uses this file. */
  needs = (path: string) => [...this.all.values()].some((unsent) => JSON.stringify(unsent).includes(JSON.stringify(path)))

  /** Inserts the conversation's unsent messages into a page of its history. */
  weave(messageList: Message[], { userID, groupID, direction }: HistoryQuery): Message[] {
    const arrived = new Set(messageList.map(({ msgID }) => msgID))
    const unsent = this.listOf(conversationIDOf({ userID: userID ?? null, groupID: groupID ?? null })).filter(
      ({ message }) => !arrived.has(message.msgID),
    )
    const page = direction === 'older' ? messageList.toReversed() : messageList
    const woven = [...page, ...unsent.map(({ message }) => ({ ...message }))].sort((one, other) => sortKeyOf(one) - sortKeyOf(other))
    return direction === 'older' ? woven.toReversed() : woven
  }

  private put(unsent: UnsentMessage): UnsentMessage {
    const conversationID = conversationIDOf(unsent.message)
    const thread = this.threads.get(conversationID) ?? new Set()
    this.threads.set(conversationID, thread.add(unsent))
    this.all.set(unsent.message.msgID, unsent)
    this.lastOrder = unsent.order
    return unsent
  }

  private takeOut(msgID: string): UnsentMessage | undefined {
    const unsent = this.all.get(msgID)
    if (!unsent) return undefined
    this.all.delete(msgID)
    this.threads.get(conversationIDOf(unsent.message))!.delete(unsent)
    return unsent
  }
}
