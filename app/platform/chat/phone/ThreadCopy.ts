import type { Message } from '../protocol/message'
import type { HistoryPage, HistoryQuery } from '../protocol/serviceCalls'
import { firstSeqOfPage, type SeqRange, Thread } from './Thread'

const maxMessages = 100

export interface ThreadRecord {
  list: Message[]
  stretches: SeqRange[]
  newest: number
}

/** The newest messages of a conversation, as stored on this phone. */
export class ThreadCopy extends Thread {
  /** The value of `newest` in storage. Callers of `storePage` may pass a lower one, because they don't read the stored messages. */
  private readonly storedNewest: number

  constructor({ list, ...storedFields }: ThreadRecord = { list: [], stretches: [], newest: 0 }) {
    super(new Map())
    this.addMessages(list)
    Object.assign(this, storedFields)
    this.storedNewest = this.newest
  }

  get list() {
    return this.between().map((msgID) => this.messages.get(msgID)!)
  }

  get record(): ThreadRecord {
    const { list, stretches, newest } = this
    return { list, stretches, newest }
  }

  /**
   * Adds a message even if earlier ones are missing. In that case it gets a stretch of its own, so that `page()` always returns
   * the newest message.
   */
  store(message: Message) {
    const seq = Number(message.seq)
    this.addMessages([message], { from: seq, to: seq })
    this.trim()
  }

  storePage(page: HistoryPage, query: HistoryQuery, newest: number) {
    this.addPage(page, query, Math.max(newest, this.storedNewest))
    this.trim()
  }

  /** The stored part of a page, or null if the beginning of the page is not stored. */
  page(query: HistoryQuery): HistoryPage | null {
    const beginSeq = firstSeqOfPage(query, this.newest)
    const stretch = this.stretchAt(beginSeq)
    if (!stretch || beginSeq > stretch.to) return null
    const isOlder = query.direction === 'older'
    const msgIDs = isOlder ? this.between(stretch.from, beginSeq).toReversed() : this.between(beginSeq, stretch.to)
    const isLastPage = msgIDs.length <= query.count && (isOlder ? stretch.from <= 1 : stretch.to >= this.newest)
    return { messageList: msgIDs.slice(0, query.count).map((msgID) => this.messages.get(msgID)!), isFinished: isLastPage }
  }

  private trim() {
    const removedIDs = this.between().slice(0, -maxMessages)
    if (!removedIDs.length) return
    const firstSeq = Number(this.messages.get(removedIDs.at(-1)!)!.seq) + 1
    this.remove(removedIDs)
    this.stretches = this.stretches.flatMap(({ from, to }) => (to < firstSeq ? [] : { from: Math.max(from, firstSeq), to }))
  }
}
