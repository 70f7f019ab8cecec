import type { HistoryPage, HistoryQuery } from './calls'
import { conversationIDOf, type Message } from './message'
import { MessageStatus } from './values'

interface UnsentMessage {
  message: Message
  /** The number of the message that it stands behind. */
  after: number
  /** The user has deleted it, but it may have reached the service all the same. */
  isDropped?: boolean
}

/** Messages that are under way or could not be sent. They stay in their place in the history, also after the app was closed. */
export class Unsent {
  private list: UnsentMessage[] = []
  private key = ''

  open(userID: string) {
    const key = `chat.unsent.${userID}`
    if (key === this.key) return
    this.key = key
    this.list = JSON.parse(globalThis.localStorage?.getItem(this.key) ?? '[]')
    for (const { message } of this.list) message.status = MessageStatus.failed
  }

  add(message: Message, after: number) {
    this.remove(message.msgID)
    this.list.push({ message, after })
    this.save()
  }

  find = (msgID: string) => this.list.find(({ message, isDropped }) => message.msgID === msgID && !isDropped)?.message
  failed = () => this.list.filter(({ message }) => message.status === MessageStatus.failed)

  fail(msgID: string) {
    for (const { message } of this.list) if (message.msgID === msgID) message.status = MessageStatus.failed
    this.save()
  }

  remove(msgID: string) {
    if (!this.list.some(({ message }) => message.msgID === msgID)) return
    this.list = this.list.filter(({ message }) => message.msgID !== msgID)
    this.save()
  }

  /** Takes those that fit out of sight. */
  drop(fits: (message: Message) => boolean) {
    for (const unsent of this.list) if (fits(unsent.message)) unsent.isDropped = true
    this.save()
  }

  /** A page that begins behind an unsent message begins, for the service, at the sent message beside it. */
  place(query: HistoryQuery): HistoryQuery {
    const unsent = this.list.find(({ message }) => message.msgID === query.lastMsgID)
    if (!unsent) return query
    return { ...query, lastMsgID: undefined, lastMsgSeq: query.direction === 'older' ? unsent.after : unsent.after + 1 }
  }

  /** Puts the unsent messages into the page to which they belong. */
  weave({ messageList, isFinished }: HistoryPage, query: HistoryQuery): Message[] {
    const isOlder = query.direction === 'older'
    const page = isOlder ? messageList.toReversed() : [...messageList]
    const isFromEnd = isOlder && !query.lastMsgID && (query.lastMsgSeq ?? -1) < 0
    const first = isOlder && isFinished ? 0 : Number(page[0]?.seq ?? Number.POSITIVE_INFINITY)
    const last = isFromEnd || (!isOlder && isFinished) ? Number.POSITIVE_INFINITY : Number(page.at(-1)?.seq ?? -1)
    const cursor = this.list.findIndex(({ message }) => message.msgID === query.lastMsgID)
    const conversationID = conversationIDOf({ userID: query.userID ?? null, groupID: query.groupID ?? null })
    this.list.forEach(({ message, after, isDropped }, index) => {
      if (isDropped || after < first || after > last || conversationIDOf(message) !== conversationID) return
      if (cursor >= 0 && (isOlder ? index >= cursor : index <= cursor)) return
      if (page.some(({ msgID }) => msgID === message.msgID)) return
      const next = page.findIndex(({ seq }) => Number(seq) > after)
      page.splice(next < 0 ? page.length : next, 0, { ...message })
    })
    return isOlder ? page.toReversed() : page
  }

  private save() {
    try {
      globalThis.localStorage?.setItem(this.key, JSON.stringify(this.list))
    } catch {
      // The phone's memory is full: the message can still be sent, and is known until the app is closed.
    }
  }
}
