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
 * The loaded messages of a conversation in order, and its stretches: ranges of `seq` in which no message is missing. Pages and
 * single messages can be added in any order.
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
   * Adds a page. No message is missing between the requested `seq` and the end of the page. `newest` is the value of this field
   * at the time of the request.
   */
  addPage({ messageList, isFinished }: HistoryPage, query: HistoryQuery, newest: number) {
    const isOlder = query.direction === 'older'
    const pageMessages = isOlder ? messageList.toReversed() : messageList
    const seqs = pageMessages.flatMap(({ seq }) => Number(seq) || [])
    if (!seqs.length && !isFinished) return this.addMessages(pageMessages)
    const beginSeq = firstSeqOfPage(query, newest)
    const [firstSeq = beginSeq] = seqs
    const lastSeq = seqs.at(-1) ?? beginSeq
    if (isOlder) return this.addMessages(pageMessages, { from: isFinished ? 0 : firstSeq, to: Math.max(beginSeq, lastSeq) })
    this.addMessages(pageMessages, { from: beginSeq, to: isFinished ? Math.max(newest, lastSeq) : lastSeq })
    if (!isFinished) this.newest = Math.max(this.newest, lastSeq + 1)
  }

  /** Adds a single message. If its `seq` leaves a gap, messages may be missing, so it belongs to no stretch yet. */
  add(message: Message) {
    const seq = Number(message.seq)
    const precedingStretch = this.stretchAt(seq)
    this.addMessages([message], seq && (!precedingStretch || seq <= precedingStretch.to + 1) ? { from: seq, to: seq } : undefined)
    this.newest = Math.max(this.newest, seq)
  }

  /**
   * Adds messages, which are sorted from old to new, and removes all others in the range `stretch`. A stale response can't undo a
   * revoke.
   */
  addMessages(messages: Message[], stretch?: SeqRange) {
    if (stretch) {
      const newIDs = new Set(messages.map(({ msgID }) => msgID))
      this.remove(this.between(stretch.from, stretch.to).filter((msgID) => !newIDs.has(msgID) && this.messages.get(msgID)?.seq))
      this.addStretch(stretch)
    }
    for (const message of messages) {
      const { msgID, seq, after = this.newestStretchEnd } = message
      if (this.deleted.has(msgID)) continue
      const existingMessage = this.messages.get(msgID)
      this.messages.set(msgID, existingMessage?.status === MessageStatus.revoked ? { ...existingMessage, seq } : message)
      this.insertSorted(msgID, Number(seq) || after + 0.5)
    }
  }

  delete(msgIDs: string[]) {
    for (const msgID of msgIDs) this.deleted.add(msgID)
    this.remove(msgIDs)
  }

  remove(msgIDs: string[]) {
    for (const msgID of msgIDs) this.messages.delete(msgID)
    const removedIDs = new Set(msgIDs.filter((msgID) => this.sortKeys.delete(msgID)))
    if (removedIDs.size) this.order = this.order.filter((msgID) => !removedIDs.has(msgID))
  }

  forget(stretch: SeqRange) {
    this.remove(this.between(stretch.from, stretch.to))
    this.stretches = this.stretches.filter((other) => other !== stretch)
  }

  /** The stretch that contains `seq`, or the last one before it. */
  stretchAt = (seq: number) => this.stretches.findLast(({ from }) => from <= seq)

  /** The ids of the messages in a range of `seq`, and of the unsent messages right after them. */
  between = (from = 0, to = Number.POSITIVE_INFINITY) => this.order.slice(this.countUpTo(from - 0.5), this.countUpTo(to + 0.5))

  /** Messages with the same sort key keep the order in which they were added. */
  private insertSorted(msgID: string, sortKey: number) {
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

  private addStretch(newStretch: SeqRange) {
    if (newStretch.to < newStretch.from) return
    const touchingStretches = this.stretches.filter(({ from, to }) => from <= newStretch.to + 1 && to >= newStretch.from - 1)
    const from = Math.min(newStretch.from, ...touchingStretches.map((stretch) => stretch.from))
    const to = Math.max(newStretch.to, ...touchingStretches.map((stretch) => stretch.to))
    const otherStretches = this.stretches.filter((stretch) => !touchingStretches.includes(stretch))
    this.stretches = [...otherStretches, { from, to }].sort((a, b) => a.from - b.from)
    this.newest = Math.max(this.newest, to)
    for (const adjacentSeq of [from - 1, to + 1]) if (this.hasSeq(adjacentSeq)) this.addStretch({ from: adjacentSeq, to: adjacentSeq })
  }

  private hasSeq = (seq: number) => this.sortKeys.get(this.order[this.countUpTo(seq) - 1] ?? '') === seq
}
