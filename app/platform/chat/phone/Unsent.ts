import { conversationIDOf, endPosition, type Message } from '../protocol/message'
import type { HistoryQuery, Sending } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'
import type { NewMessage } from '../sending/MessageFactory'

export interface UnsentMessage extends NewMessage {
  sending: Sending
  /** The time of sending in milliseconds, made unique so that messages can be sorted by it. */
  order: number
  /** The service may have received the message, although no response arrived. */
  isTried?: boolean
  /** The latest attempt to send the message was not the first one. */
  isRepeated?: boolean
  /** The user has deleted or revoked the message. If the service has received it, it must be revoked there. */
  isDropped?: boolean
}

const sortKeyOf = ({ seq, after = endPosition }: Message) => Number(seq) || after
const compareOrder = (a: UnsentMessage, b: UnsentMessage) => sortKeyOf(a.message) - sortKeyOf(b.message) || a.order - b.order

export const isBeingSent = ({ message, isDropped }: UnsentMessage) => message.status === MessageStatus.sending && !isDropped

/**
 * Messages that the service has not accepted, kept across restarts. Pending messages are shown last, refused ones where they
 * were when the service refused them.
 */
export class Unsent {
  private readonly byID = new Map<string, UnsentMessage>()
  private readonly byConversation = new Map<string, Set<UnsentMessage>>()
  private lastOrder = 0

  /** `save` saves a message or, called without one, removes it. */
  constructor(
    storedMessages: (UnsentMessage & { after?: number })[],
    private readonly save: (msgID: string, unsent?: UnsentMessage) => void,
  ) {
    for (const { after = endPosition, ...unsent } of storedMessages.sort((a, b) => a.order - b.order)) {
      unsent.message.after ??= Math.min(after, endPosition) // older builds stored `after` beside the message
      this.put({ ...unsent, isTried: true })
    }
  }

  /** Adds a message behind all others, even if it was refused before. */
  add(unsent: Omit<UnsentMessage, 'order'>): UnsentMessage {
    this.removeFromMemory(unsent.message.msgID)
    const order = Math.max(this.lastOrder + 1, Date.now())
    const addedMessage = this.put({ ...unsent, order })
    addedMessage.message.after = endPosition
    this.save(unsent.message.msgID, addedMessage)
    return addedMessage
  }

  get(msgID: string): UnsentMessage | undefined {
    const unsent = this.byID.get(msgID)
    return unsent?.isDropped ? undefined : unsent
  }

  /** Pending messages, in the order in which they were sent. */
  listPending = () => [...this.byID.values()].filter(isBeingSent)

  /** Marks a message as refused. From now on it is shown behind the message whose `seq` is `after`. */
  fail(msgID: string, after: number) {
    this.change(msgID, { status: MessageStatus.failed, after })
  }

  change(msgID: string, values: Partial<Message>) {
    const unsent = this.byID.get(msgID)
    if (!unsent) return
    Object.assign(unsent.message, values)
    this.save(msgID, unsent)
  }

  remove(msgID: string): UnsentMessage | undefined {
    const unsent = this.removeFromMemory(msgID)
    if (unsent) this.save(msgID)
    return unsent
  }

  /** Discards a message. One that may have reached the service is only marked, to be revoked there later. */
  drop(msgID: string) {
    const unsent = this.byID.get(msgID)
    if (!unsent?.isTried) return void this.remove(msgID)
    unsent.isDropped = true
    this.save(msgID, unsent)
  }

  isDropped = (msgID: string) => !!this.byID.get(msgID)?.isDropped
  dropped = () => [...this.byID.values()].flatMap(({ isDropped, message }) => (isDropped ? message.msgID : []))

  /** The visible unsent messages of a conversation, oldest first. */
  listOf = (conversationID: string) =>
    [...(this.byConversation.get(conversationID) ?? [])].filter(({ isDropped }) => !isDropped).sort(compareOrder)
  lastOf = (conversationID: string) => this.listOf(conversationID).at(-1)

  /** Whether an unsent message uses this file. */
  needs = (path: string) => [...this.byID.values()].some((unsent) => JSON.stringify(unsent).includes(JSON.stringify(path)))

  /** Inserts the conversation's unsent messages into a page of its history. */
  mergeInto(messageList: Message[], { userID, groupID, direction }: HistoryQuery): Message[] {
    const arrivedIDs = new Set(messageList.map(({ msgID }) => msgID))
    const unsentMessages = this.listOf(conversationIDOf({ userID: userID ?? null, groupID: groupID ?? null })).filter(
      ({ message }) => !arrivedIDs.has(message.msgID),
    )
    const page = direction === 'older' ? messageList.toReversed() : messageList
    const mergedMessages = [...page, ...unsentMessages.map(({ message }) => ({ ...message }))].sort((a, b) => sortKeyOf(a) - sortKeyOf(b))
    return direction === 'older' ? mergedMessages.toReversed() : mergedMessages
  }

  private put(unsent: UnsentMessage): UnsentMessage {
    const conversationID = conversationIDOf(unsent.message)
    const conversationMessages = this.byConversation.get(conversationID) ?? new Set()
    this.byConversation.set(conversationID, conversationMessages.add(unsent))
    this.byID.set(unsent.message.msgID, unsent)
    this.lastOrder = unsent.order
    return unsent
  }

  private removeFromMemory(msgID: string): UnsentMessage | undefined {
    const unsent = this.byID.get(msgID)
    if (!unsent) return undefined
    this.byID.delete(msgID)
    this.byConversation.get(conversationIDOf(unsent.message))!.delete(unsent)
    return unsent
  }
}
