import { conversationIDOf, type Message } from '../protocol/message'
import type { HistoryPage, HistoryQuery, Sending } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'
import type { Made } from '../sending/Making'

export interface UnsentMessage extends Made {
  sending: Sending
  /** The number of the message that it stands behind. What is on its way stands behind all. */
  after: number
  /** Their order among themselves. */
  order: number
  /** The service may have it, though its answer is lost. */
  isTried?: boolean
  /** The user has given it up. */
  isDropped?: boolean
}

type Place = Pick<UnsentMessage, 'after' | 'order'>

const behindAll = Number.MAX_SAFE_INTEGER
const inOrder = (one: Place, other: Place) => one.after - other.after || one.order - other.order

export const isOnItsWay = ({ message, isDropped }: UnsentMessage) => message.status === MessageStatus.sending && !isDropped

/**
 * Messages that have not reached the service: those on their way, which stand at the end, and those that it has refused, which
 * stay where they were then. They outlast the run.
 */
export class Unsent {
  private readonly all = new Map<string, UnsentMessage>()
  private readonly threads = new Map<string, Set<UnsentMessage>>()
  private lastOrder = 0

  /** `keep` writes one down, or removes it where there is none. */
  constructor(
    known: UnsentMessage[],
    private readonly keep: (msgID: string, unsent?: UnsentMessage) => void,
  ) {
    for (const unsent of known.sort((one, other) => one.order - other.order)) this.put({ ...unsent, isTried: true })
  }

  /** Sets out, behind all others, also when it had been refused. */
  add(unsent: Omit<UnsentMessage, 'order' | 'after'>): UnsentMessage {
    this.takeOut(unsent.message.msgID)
    const order = Math.max(this.lastOrder + 1, Date.now())
    const added = this.put({ ...unsent, order, after: behindAll })
    this.keep(unsent.message.msgID, added)
    return added
  }

  get(msgID: string): UnsentMessage | undefined {
    const unsent = this.all.get(msgID)
    return unsent?.isDropped ? undefined : unsent
  }

  /** In the order in which they were written. */
  onTheirWay = () => [...this.all.values()].filter(isOnItsWay)

  /** The service has refused a message; it stays behind the one with this number. */
  fail(msgID: string, after: number) {
    const unsent = this.all.get(msgID)
    if (unsent) Object.assign(unsent, { after })
    this.change(msgID, { status: MessageStatus.failed })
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

  /** The user gives one up. What may have arrived all the same is remembered, to be taken back. */
  drop(msgID: string) {
    const unsent = this.all.get(msgID)
    if (!unsent?.isTried) return void this.remove(msgID)
    unsent.isDropped = true
    this.keep(msgID, unsent)
  }

  isDropped = (msgID: string) => !!this.all.get(msgID)?.isDropped
  dropped = () => [...this.all.values()].flatMap(({ isDropped, message }) => (isDropped ? message.msgID : []))

  /** Those that the user sees in a conversation, oldest first. */
  listOf = (conversationID: string) => [...(this.threads.get(conversationID) ?? [])].filter(({ isDropped }) => !isDropped).sort(inOrder)
  lastOf = (conversationID: string) => this.listOf(conversationID).at(-1)

  /** Whether one of them is made from this file. */
  needs = (path: string) => [...this.all.values()].some((unsent) => JSON.stringify(unsent).includes(JSON.stringify(path)))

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
    const cursor = this.all.get(query.lastMsgID ?? '')
    const isFromEnd = isOlder && (cursor ? cursor.after === behindAll : !query.lastMsgID && (query.lastMsgSeq ?? -1) < 0)
    const reachesBeginning = isOlder && (isFinished || (isFromEnd && !page.length))
    const reachesEnd = isFromEnd || (!isOlder && isFinished)
    const first = reachesBeginning ? 0 : Number(page[0]?.seq ?? behindAll)
    const last = reachesEnd ? behindAll : Number(page.at(-1)?.seq ?? -1)
    const arrived = new Set(page.map(({ msgID }) => msgID))
    const conversationID = conversationIDOf({ userID: query.userID ?? null, groupID: query.groupID ?? null })
    const fitting = this.listOf(conversationID).filter(
      (unsent) =>
        unsent.after >= first &&
        unsent.after <= last &&
        !arrived.has(unsent.message.msgID) &&
        (!cursor || (isOlder ? inOrder(unsent, cursor) < 0 : inOrder(unsent, cursor) > 0)),
    )
    const woven: Message[] = []
    let next = 0
    for (const message of page) {
      for (; next < fitting.length && fitting[next]!.after < Number(message.seq); next++) woven.push({ ...fitting[next]!.message })
      woven.push(message)
    }
    woven.push(...fitting.slice(next).map(({ message }) => ({ ...message })))
    return isOlder ? woven.toReversed() : woven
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
