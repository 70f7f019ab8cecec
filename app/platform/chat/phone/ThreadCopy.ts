import type { Message } from '../protocol/message'
import type { HistoryPage, HistoryQuery } from '../protocol/serviceCalls'

/** A message with its number, and whether this phone knows all that stands between it and the one before. */
export interface KnownMessage {
  message: Message
  seq: number
  isJoined: boolean
}

const kept = 100

/** The newest messages of a conversation as this phone knows them, oldest first. */
export class ThreadCopy {
  constructor(readonly list: KnownMessage[] = []) {}

  add(message: Message) {
    this.insert(message)
    this.trim()
  }

  /** Takes a page of the service's, which leaves nothing out between its messages. */
  addPage({ messageList, isFinished }: HistoryPage, { direction, lastMsgID = '', lastMsgSeq = -1 }: HistoryQuery) {
    const isOlder = direction === 'older'
    const page = isOlder ? messageList.toReversed() : messageList
    // A page from the end tells too that nothing stands behind it.
    const isFromEnd = isOlder && !lastMsgID && lastMsgSeq < 0
    const from = isOlder && isFinished ? 0 : Number(page[0]?.seq ?? 0)
    const to = isFromEnd ? Number.POSITIVE_INFINITY : Number(page.at(-1)?.seq ?? 0)
    const isThere = new Set(page.map(({ msgID }) => msgID))
    const gone = this.list.filter(({ message, seq }) => seq >= from && seq <= to && !isThere.has(message.msgID))
    for (const { message } of gone) this.remove(message.msgID)
    for (const message of page) this.insert(message)
    for (const { msgID } of page.slice(1)) this.join(msgID)
    const first = page[0]?.msgID ?? ''
    if (isOlder && isFinished) this.join(first || lastMsgID)
    if (first && this.find(lastMsgID)) this.join(isOlder ? lastMsgID : first)
    this.trim()
  }

  find = (msgID: string) => this.list.find(({ message }) => message.msgID === msgID)

  remove(msgID: string) {
    const at = this.list.findIndex(({ message }) => message.msgID === msgID)
    if (at < 0) return
    const [{ isJoined }] = this.list.splice(at, 1) as [KnownMessage]
    const next = this.list[at]
    if (next) next.isJoined &&= isJoined
  }

  /** What can be told of a page without the service; nothing when the page begins where nothing is known. */
  page({ direction, count, lastMsgID, lastMsgSeq = -1 }: HistoryQuery): HistoryPage | null {
    const last = lastMsgID ? this.list.findIndex(({ message }) => message.msgID === lastMsgID) : -1
    if (lastMsgID && last < 0) return null
    if (last >= 0 && direction === 'newer' && this.list[last + 1]?.isJoined === false) return null
    if (direction === 'newer') return this.newer(last < 0 ? this.list.findIndex(({ seq }) => seq >= lastMsgSeq) : last + 1, count)
    if (last >= 0) return this.list[last]!.isJoined ? this.older(last - 1, count) : null
    const from = lastMsgSeq < 0 ? this.list.length - 1 : this.list.findLastIndex(({ seq }) => seq <= lastMsgSeq)
    return from < 0 ? null : this.older(from, count)
  }

  private older(from: number, count: number): HistoryPage {
    const messageList: Message[] = []
    for (let at = from; at >= 0 && messageList.length < count; at--) {
      const { message, isJoined } = this.list[at]!
      messageList.push(message)
      if (!isJoined) return { messageList, isFinished: false }
    }
    return { messageList, isFinished: messageList.length > from }
  }

  private newer(from: number, count: number): HistoryPage | null {
    if (from < 0) return null
    const gap = this.list.findIndex(({ isJoined }, index) => index > from && !isJoined)
    const known = this.list.slice(from, gap < 0 ? undefined : gap)
    return { messageList: known.slice(0, count).map(({ message }) => message), isFinished: gap < 0 && known.length <= count }
  }

  private insert(message: Message) {
    const seq = Number(message.seq)
    const at = this.list.findLastIndex((known) => known.seq < seq) + 1
    const isKnown = this.list[at]?.seq === seq
    const isJoined = seq === 1 || this.list[at - 1]?.seq === seq - 1 || (isKnown && this.list[at]!.isJoined)
    this.list.splice(at, isKnown ? 1 : 0, { message, seq, isJoined })
    const next = this.list[at + 1]
    if (next?.seq === seq + 1) next.isJoined = true
  }

  private join(msgID: string) {
    const known = this.find(msgID)
    if (known) known.isJoined = true
  }

  private trim() {
    if (this.list.length <= kept) return
    this.list.splice(0, this.list.length - kept)
    this.list[0]!.isJoined = false
  }
}
