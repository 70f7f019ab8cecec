import type { Message } from '../protocol/message'
import type { HistoryPage, HistoryQuery } from '../protocol/serviceCalls'

/** From one number to another, both included, no message is missing. */
export interface Stretch {
  from: number
  to: number
}

/**
 * What is known of a conversation: messages, and the stretches in which none is missing. Whatever the service or the phone tells adds
 * to them, at any time and in any order.
 */
export class Thread {
  /** A message stands at its number, or right behind that of another one. */
  private readonly places = new Map<string, number>()
  /** They neither overlap nor touch, and the last one is the newest. */
  stretches: Stretch[] = []
  /** There is a message with this number, or a later one. */
  newest = 0

  constructor(readonly messages: Map<string, Message>) {}

  /** So far the newest stretch reaches. */
  get end() {
    return this.stretches.at(-1)?.to ?? 0
  }

  /** A page has no hole, and none between it and where it was to begin. `newest`: the newest number when it was asked for. */
  takePage({ messageList, isFinished }: HistoryPage, query: HistoryQuery, newest = this.newest) {
    const isOlder = query.direction === 'older'
    const page = isOlder ? messageList.toReversed() : messageList
    const numbers = messageList.flatMap(({ seq }) => Number(seq) || [])
    const begin = this.beginOf(query, newest) ?? numbers[0]
    if (begin === undefined || !(numbers.length || isFinished)) return this.take(page)
    const last = numbers.at(-1) ?? begin
    if (isOlder) return this.take(page, { from: isFinished ? 0 : last, to: Math.max(begin, numbers[0] ?? 0) })
    this.take(page, { from: begin, to: last })
    if (!isFinished) this.newest = Math.max(this.newest, last + 1)
  }

  /** These messages, oldest first, and no others stand in a stretch. */
  take(messages: Message[], { from, to }: Stretch = { from: 0, to: -1 }) {
    const told = new Set(messages.map(({ msgID }) => msgID))
    this.remove(this.between(from, to).filter((msgID) => !told.has(msgID) && this.messages.get(msgID)?.seq))
    for (const message of messages) {
      const { msgID, seq, after = this.end } = message
      this.places.delete(msgID) // those in one place keep the order in which they were told
      this.places.set(msgID, Number(seq) || after + 0.5)
      this.messages.set(msgID, message)
    }
    if (to >= from) this.join({ from, to })
  }

  remove(msgIDs: string[]) {
    for (const msgID of msgIDs) {
      this.places.delete(msgID)
      this.messages.delete(msgID)
    }
  }

  /** The stretch with this number, or the last one before. */
  at = (seq: number) => this.stretches.findLast(({ from }) => from <= seq)

  /** The messages between two places, in the order of the conversation. */
  between = (from = 0, to = Number.POSITIVE_INFINITY) =>
    [...this.places]
      .filter(([, place]) => place >= from && place <= to)
      .sort(([, one], [, other]) => one - other)
      .map(([msgID]) => msgID)

  /** Forgets all but the newest messages. */
  trim(count: number) {
    const all = this.between()
    if (all.length <= count) return
    const first = Math.ceil(this.places.get(all.at(-count)!)!)
    this.remove(all.slice(0, -count))
    this.stretches = this.stretches.flatMap(({ from, to }) => (to < first ? [] : { from: Math.max(from, first), to }))
  }

  /** The number with which a page begins; none where it is to begin at an unknown message. */
  protected beginOf({ direction, lastMsgID, lastMsgSeq = -1 }: HistoryQuery, newest = this.newest): number | undefined {
    const isOlder = direction === 'older'
    const place = this.places.get(lastMsgID ?? '')
    if (place !== undefined) return isOlder ? Math.ceil(place) - 1 : Math.floor(place) + 1
    if (lastMsgID) return undefined
    return lastMsgSeq >= 0 ? lastMsgSeq : isOlder ? newest : 0
  }

  private join(added: Stretch) {
    const joined: Stretch[] = []
    for (const { from, to } of [...this.stretches, added].sort((one, other) => one.from - other.from)) {
      const last = joined.at(-1)
      if (last && from <= last.to + 1) last.to = Math.max(last.to, to)
      else joined.push({ from, to })
    }
    this.stretches = joined
    this.newest = Math.max(this.newest, added.to)
  }
}
