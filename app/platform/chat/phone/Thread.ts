import type { Message } from '../protocol/message'
import type { HistoryPage, HistoryQuery } from '../protocol/serviceCalls'
import { MessageStatus } from '../protocol/values'

/** A range of `seq`, both ends included, in which no message is missing. */
export interface SeqRange {
  from: number
  to: number
}

export const firstSeqOfPage = ({ direction, lastMsgSeq = -1 }: HistoryQuery, newest: number) =>
  lastMsgSeq >= 0 ? lastMsgSeq : direction === 'older' ? newest : 0

/**
 * The loaded messages of a conversation in order, and the stretches without gaps. Pages and single messages can be added in any
 * order.
 */
export class Thread {
  /** Sort keys by message id: the `seq` or, for an unsent message, `after` plus 0.5. */
  private readonly sortKeys = new Map<string, number>()
  /** The message ids, sorted by `sortKeys`. */
  private order: string[] = []
  /** Oldest first. Stretches that overlap or adjoin are merged. */
  stretches: SeqRange[] = []
  /** The newest message has at least this `seq`. */
  newest = 0
  /** Ids of deleted messages. A late response must not bring them back. */
  private readonly deleted = new Set<string>()

  constructor(readonly messages: Map<string, Message>) {}

  /** The last `seq` of the newest stretch, or 0. Later messages may be missing. */
  get newestStretchEnd() {
    return this.stretches.at(-1)?.to ?? 0
  }

  /**
   * Adds a page. No message is missing between the requested `seq` and the end of the page.
   * `newest` is the value at the time of the request.
   */
  addPage({ messageList, isFinished }: HistoryPage, query: HistoryQuery, newest: number) {
    const isOlder = query.direction === 'older'
    const page = isOlder ? messageList.toReversed() : messageList
    const numbers = page.flatMap(({ seq }) => Number(seq) || [])
    if (!numbers.length && !isFinished) return this.addMessages(page)
    const begin = firstSeqOfPage(query, newest)
    const [first = begin] = numbers
    const last = numbers.at(-1) ?? begin
    if (isOlder) return this.addMessages(page, { from: isFinished ? 0 : first, to: Math.max(begin, last) })
    this.addMessages(page, { from: begin, to: isFinished ? Math.max(newest, last) : last })
    if (!isFinished) this.newest = Math.max(this.newest, last + 1)
  }

  /** Adds a single message. If its `seq` leaves a gap, messages may be missing, so it belongs to no stretch yet. */
  add(message: Message) {
    const seq = Number(message.seq)
    const before = this.stretchAt(seq)
    this.addMessages([message], seq && (!before || seq <= before.to + 1) ? { from: seq, to: seq } : undefined)
    this.newest = Math.max(this.newest, seq)
  }

  /** Adds messages, oldest first, and removes all others from `stretch`. A stale response can't undo a revoke. */
  addMessages(messages: Message[], stretch?: SeqRange) {
    if (stretch) {
      const newIDs = new Set(messages.map(({ msgID }) => msgID))
      this.remove(this.between(stretch.from, stretch.to).filter((msgID) => !newIDs.has(msgID) && this.messages.get(msgID)?.seq))
      this.join(stretch)
    }
    for (const message of messages) {
      const { msgID, seq, after = this.newestStretchEnd } = message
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
    const gone = new Set(msgIDs.filter((msgID) => this.sortKeys.delete(msgID)))
    if (gone.size) this.order = this.order.filter((msgID) => !gone.has(msgID))
  }

  forget(stretch: SeqRange) {
    this.remove(this.between(stretch.from, stretch.to))
    this.stretches = this.stretches.filter((other) => other !== stretch)
  }

  /** The stretch that contains `seq`, or the last one before it. */
  stretchAt = (seq: number) => this.stretches.findLast(({ from }) => from <= seq)

  /** The ids of the messages in a range of `seq`, including those without a `seq` right after them. */
  between = (from = 0, to = Number.POSITIVE_INFINITY) => this.order.slice(this.countUpTo(from - 0.5), this.countUpTo(to + 0.5))

  /** Messages with the same sort key keep the order in which they were added. */
  private place(msgID: string, sortKey: number) {
    if (this.sortKeys.get(msgID) === sortKey) return
    if (this.sortKeys.has(msgID)) this.order.splice(this.order.lastIndexOf(msgID), 1)
    this.order.splice(this.countUpTo(sortKey), 0, msgID)
    this.sortKeys.set(msgID, sortKey)
  }

  /** The number of messages up to a sort key. */
  private countUpTo(sortKey: number): number {
    let [low, high] = [0, this.order.length]
    while (low < high) {
      const middle = (low + high) >> 1
      if (this.sortKeys.get(this.order[middle]!)! <= sortKey) low = middle + 1
      else high = middle
    }
    return low
  }

  private join(added: SeqRange) {
    if (added.to < added.from) return
    const touching = this.stretches.filter(({ from, to }) => from <= added.to + 1 && to >= added.from - 1)
    const from = Math.min(added.from, ...touching.map((stretch) => stretch.from))
    const to = Math.max(added.to, ...touching.map((stretch) => stretch.to))
    const others = this.stretches.filter((stretch) => !touching.includes(stretch))
    this.stretches = [...others, { from, to }].sort((one, other) => one.from - other.from)
    this.newest = Math.max(this.newest, to)
    for (const next of [from - 1, to + 1]) if (this.has(next)) this.join({ from: next, to: next })
  }

  private has = (seq: number) => this.sortKeys.get(this.order[this.countUpTo(seq) - 1] ?? '') === seq
}
