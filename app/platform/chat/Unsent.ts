import type { Made } from './Making'
import { conversationIDOf, type Message } from './message'
import type { HistoryPage, HistoryQuery, Sending } from './serviceCalls'
import { MessageStatus } from './values'

export interface UnsentMessage extends Made {
  sending: Sending
  /** The number of the message that it stands behind. */
  after: number
  /** Their order among themselves. */
  order: number
  /** The user has deleted it, but it may have reached the service all the same. */
  isDropped?: boolean
}

/** Messages that are under way or could not be sent. They stay in their place in the history, also after the app was closed. */
export class Unsent {
  private readonly all = new Map<string, UnsentMessage>()
  private readonly threads = new Map<string, UnsentMessage[]>()
  private lastOrder = 0

  /** `keep` writes one down, or removes it where there is none. */
  constructor(
    known: UnsentMessage[],
    private readonly keep: (msgID: string, unsent?: UnsentMessage) => void,
  ) {
    for (const unsent of known.sort((one, other) => one.order - other.order)) {
      unsent.message.status = MessageStatus.failed
      this.put(unsent)
    }
  }

  /** A message that is sent again moves to the end. */
  add(unsent: Omit<UnsentMessage, 'order'>) {
    this.takeOut(unsent.message.msgID)
    const order = Math.max(this.lastOrder + 1, Date.now())
    this.keep(unsent.message.msgID, this.put({ ...unsent, order }))
  }

  get(msgID: string): UnsentMessage | undefined {
    const unsent = this.all.get(msgID)
    return unsent?.isDropped ? undefined : unsent
  }

  /** With those that the user has deleted. */
  failed = () => [...this.all.values()].filter(({ message }) => message.status === MessageStatus.failed)

  isDropped = (msgID: string) => !!this.all.get(msgID)?.isDropped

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

  /** Those written after a message that has arrived stand behind it. */
  moveBehind({ message, order }: UnsentMessage, seq: number) {
    for (const other of this.threads.get(conversationIDOf(message)) ?? []) if (other.order > order) other.after = Math.max(other.after, seq)
  }

  /** Takes one out of sight. */
  drop(msgID: string) {
    const unsent = this.all.get(msgID)
    if (!unsent) return
    unsent.isDropped = true
    this.keep(msgID, unsent)
  }

  /** Those that the user sees in a conversation, oldest first. */
  in = (conversationID: string) => this.threads.get(conversationID)?.filter(({ isDropped }) => !isDropped) ?? []
  lastIn = (conversationID: string) => this.threads.get(conversationID)?.findLast(({ isDropped }) => !isDropped)

  /** A page that begins behind an unsent message begins, for the service, at the sent message beside it. */
  place(query: HistoryQuery): HistoryQuery {
    const unsent = this.all.get(query.lastMsgID ?? '')
    if (!unsent) return query
    return { ...query, lastMsgID: undefined, lastMsgSeq: query.direction === 'older' ? unsent.after : unsent.after + 1 }
  }

  /** Puts the unsent messages into the page to which they belong. */
  weave({ messageList, isFinished }: HistoryPage, query: HistoryQuery): Message[] {
    const isOlder = query.direction === 'older'
    const page = isOlder ? messageList.toReversed() : messageList
    const isFromEnd = isOlder && !query.lastMsgID && (query.lastMsgSeq ?? -1) < 0
    const reachesBeginning = isOlder && (isFinished || (isFromEnd && !page.length))
    const reachesEnd = isFromEnd || (!isOlder && isFinished)
    const first = reachesBeginning ? 0 : Number(page[0]?.seq ?? Number.POSITIVE_INFINITY)
    const last = reachesEnd ? Number.POSITIVE_INFINITY : Number(page.at(-1)?.seq ?? -1)
    const cursor = this.all.get(query.lastMsgID ?? '')?.order
    const arrived = new Set(page.map(({ msgID }) => msgID))
    const conversationID = conversationIDOf({ userID: query.userID ?? null, groupID: query.groupID ?? null })
    const fitting = this.in(conversationID).filter(
      ({ message, after, order }) =>
        after >= first &&
        after <= last &&
        !arrived.has(message.msgID) &&
        (cursor === undefined || (isOlder ? order < cursor : order > cursor)),
    )
    const woven: Message[] = []
    for (const message of page) {
      while (fitting[0] && fitting[0].after < Number(message.seq)) woven.push({ ...fitting.shift()!.message })
      woven.push(message)
    }
    woven.push(...fitting.map(({ message }) => ({ ...message })))
    return isOlder ? woven.toReversed() : woven
  }

  private put(unsent: UnsentMessage): UnsentMessage {
    const conversationID = conversationIDOf(unsent.message)
    this.all.set(unsent.message.msgID, unsent)
    this.threads.set(conversationID, [...(this.threads.get(conversationID) ?? []), unsent])
    this.lastOrder = unsent.order
    return unsent
  }

  private takeOut(msgID: string): UnsentMessage | undefined {
    const unsent = this.all.get(msgID)
    if (!unsent) return undefined
    const conversationID = conversationIDOf(unsent.message)
    this.all.delete(msgID)
    this.threads.set(
      conversationID,
      this.threads.get(conversationID)!.filter((other) => other !== unsent),
    )
    return unsent
  }
}
