import type { Message } from '../protocol/message'
import type { HistoryPage, HistoryQuery } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'

/** From one number to another, both included, no message is missing. */
export interface Stretch {
  from: number
  to: number
}

/** The number with which a page begins. */
export const beginOf = ({ direction, lastMsgSeq = -1 }: HistoryQuery, newest: number) =>
  lastMsgSeq >= 0 ? lastMsgSeq : direction === 'older' ? newest : 0

/**
 * What is known of a conversation: messages in their order, and the stretches in which none is missing. Whatever the service or the
 * phone tells adds to them, at any time and in any order.
 */
export class Thread {
  /** A message stands at its number, or right behind that of another one. */
  private readonly places = new Map<string, number>()
  /** The ids of the messages, by their places. */
  private order: string[] = []
  /** They neither overlap nor touch, and the last one is the newest. */
  stretches: Stretch[] = []
  /** There is a message with this number, or a later one. */
  newest = 0
  /** They stay away, however late they are told. */
  private readonly deleted = new Set<string>()

  constructor(readonly messages: Map<string, Message>) {}

  /** So far the newest stretch reaches. */
  get end() {
    return this.stretches.at(-1)?.to ?? 0
  }

  /** A page has no hole, and none between it and where it was to begin. `newest`: the newest number when it was asked for. */
  takePage({ messageList, isFinished }: HistoryPage, query: HistoryQuery, newest: number) {
    const isOlder = query.direction === 'older'
    const page = isOlder ? messageList.toReversed() : messageList
    const numbers = page.flatMap(({ seq }) => Number(seq) || [])
    if (!numbers.length && !isFinished) return this.take(page)
    const begin = beginOf(query, newest)
    const [first = begin] = numbers
    const last = numbers.at(-1) ?? begin
    if (isOlder) return this.take(page, { from: isFinished ? 0 : first, to: Math.max(begin, last) })
    this.take(page, { from: begin, to: isFinished ? Math.max(newest, last) : last })
    if (!isFinished) this.newest = Math.max(this.newest, last + 1)
  }

  /** Takes a message that is told by itself. Where its number does not follow, others may be missing: it stands in no stretch yet. */
  add(message: Message) {
    const seq = Number(message.seq)
    const before = this.at(seq)
    this.take([message], seq && (!before || seq <= before.to + 1) ? { from: seq, to: seq } : undefined)
    this.newest = Math.max(this.newest, seq)
  }

  /** These messages, oldest first, and no others stand in the stretch. What is taken back stays so, whatever older answers say. */
  take(messages: Message[], stretch?: Stretch) {
    if (stretch) {
      const told = new Set(messages.map(({ msgID }) => msgID))
      this.remove(this.between(stretch.from, stretch.to).filter((msgID) => !told.has(msgID) && this.messages.get(msgID)?.seq))
      this.join(stretch)
    }
    for (const message of messages) {
      const { msgID, seq, after = this.end } = message
      if (this.deleted.has(msgID)) continue
      const known = this.messages.get(msgID)
      this.messages.set(msgID, known?.status === MessageStatus.revoked ? { ...known, seq } : message)
      this.place(msgID, Number(seq) || after + 0.5)
    }
  }

  delete(msgIDs: string[]) {
    for (const msgID of msgIDs) this.deleted.add(msgID)
    this.remove(msgIDs)
  }

  remove(msgIDs: string[]) {
    for (const msgID of msgIDs) this.messages.delete(msgID)
    const gone = new Set(msgIDs.filter((msgID) => this.places.delete(msgID)))
    if (gone.size) this.order = this.order.filter((msgID) => !gone.has(msgID))
  }

  forget(stretch: Stretch) {
    this.remove(this.between(stretch.from, stretch.to))
    this.stretches = this.stretches.filter((other) => other !== stretch)
  }

  /** The stretch with this number, or the last one before. */
  at = (seq: number) => this.stretches.findLast(({ from }) => from <= seq)

  /** The messages from one number to another, and what stands right behind them. */
  between = (from = 0, to = Number.POSITIVE_INFINITY) => this.order.slice(this.countUpTo(from - 0.5), this.countUpTo(to + 0.5))

  /** Those in one place keep the order in which they came there. */
  private place(msgID: string, place: number) {
    if (this.places.get(msgID) === place) return
    if (this.places.has(msgID)) this.order.splice(this.order.lastIndexOf(msgID), 1)
    this.order.splice(this.countUpTo(place), 0, msgID)
    this.places.set(msgID, place)
  }

  /** How many messages stand there, or before. */
  private countUpTo(place: number): number {
    let [low, high] = [0, this.order.length]
    while (low < high) {
      const middle = (low + high) >> 1
      if (this.places.get(this.order[middle]!)! <= place) low = middle + 1
      else high = middle
    }
    return low
  }

  private join(added: Stretch) {
    if (added.to < added.from) return
    const touching = this.stretches.filter(({ from, to }) => from <= added.to + 1 && to >= added.from - 1)
    const from = Math.min(added.from, ...touching.map((stretch) => stretch.from))
    const to = Math.max(added.to, ...touching.map((stretch) => stretch.to))
    const others = this.stretches.filter((stretch) => !touching.includes(stretch))
    this.stretches = [...others, { from, to }].sort((one, other) => one.from - other.from)
    this.newest = Math.max(this.newest, to)
    for (const next of [from - 1, to + 1]) if (this.has(next)) this.join({ from: next, to: next })
  }

  private has = (seq: number) => this.places.get(this.order[this.countUpTo(seq) - 1] ?? '') === seq
}
