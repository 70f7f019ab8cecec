import { observable, observableShallow } from 'mobx'
import { chat, type HistoryPage, type HistoryQuery, type Message } from '../../platform/chat'
import { dataOf } from '../core/answers'

/** How many messages a page of the history has. */
export const pageSize = 20

export interface Peer {
  conversationID: string
  /** One of them is empty. */
  userID: string
  groupID: string
}

/**
 * The loaded stretch of one conversation: its messages by their ids, oldest first. It grows at both ends, or is
 * exchanged for another stretch; an answer that comes after such an exchange is dropped.
 */
export class History {
  @observableShallow accessor ids: string[] = []
  /** There is more before the first message. */
  @observable accessor hasOlder = false
  /** There is more behind the last message: the stretch lies in the past. */
  @observable accessor hasNewer = false
  /** The first page has come, so that no messages means that there are none. */
  @observable accessor isLoaded = false
  @observable accessor loading: 'older' | 'newer' | null = null
  /** The last page that was asked for did not come; it is asked for again when the user looks for it. */
  @observable accessor hasFailed = false
  private run = 0

  constructor(
    readonly peer: Peer,
    private readonly messages: Map<string, Message>,
  ) {}

  /** The newest page: what the phone knows at once, then what the service says. */
  open = async () => {
    if (!this.ids.length) {
      const run = this.run
      const known = await this.ask({ source: 'local' })
      if (known?.messageList.length && run === this.run && !this.ids.length) this.exchange(known.messageList.toReversed(), known)
    }
    await this.refresh()
  }

  /**
   * Reads the newest page again, and joins it to what is shown. Where too much has come in between for the two to meet, it
   * takes the place of what is shown, unless somebody reads there.
   */
  refresh = async (isBeingRead = false) => {
    const run = this.run
    const page = await this.ask({})
    if (!page || run !== this.run || this.hasNewer) return
    this.joinNewest(page, isBeingRead)
  }

  /** Leaves the past for the newest messages. */
  showNewest = async () => {
    if (!this.hasNewer) return true
    const run = ++this.run
    this.loading = null
    const page = await this.ask({})
    if (!page || run !== this.run) return false
    this.exchange(page.messageList.toReversed(), page)
    return true
  }

  loadOlder = async (count = pageSize) => {
    const [first] = this.ids
    if (!first || !this.hasOlder || this.loading) return
    const page = await this.loadPage('older', { lastMsgID: first, count })
    if (!page) return
    this.ids = [...this.keep(page.messageList.toReversed()), ...this.ids]
    this.hasOlder = !page.isFinished
  }

  loadNewer = async (count = pageSize) => {
    const last = this.ids.at(-1)
    if (!last || !this.hasNewer || this.loading) return
    const page = await this.loadPage('newer', { lastMsgID: last, count, direction: 'newer' })
    if (!page) return
    this.ids = [...this.ids, ...this.keep(page.messageList)]
    this.hasNewer = !page.isFinished
  }

  /**
   * Exchanges the stretch for the one around a message, and answers the message, where it is still there. It is given by its
   * number, or itself: what has not reached the service has no number.
   */
  loadAround = async (place: number | Message): Promise<Message | null> => {
    const run = ++this.run
    this.loading = null
    const isNumber = typeof place === 'number'
    const before = await this.ask(isNumber ? { lastMsgSeq: Math.max(place, 0) } : { lastMsgID: place.msgID })
    const page = [...(isNumber ? [] : [place]), ...(before?.messageList ?? [])]
    const [found] = page
    if (!before || !found || run !== this.run) return null
    const after = await this.ask({ lastMsgID: found.msgID, direction: 'newer' })
    if (!after || run !== this.run) return null
    this.exchange([...page.toReversed(), ...after.messageList], before)
    this.hasNewer = !after.isFinished
    return found
  }

  /** A new message stands at the end; in the past it waits until the user comes back from there. */
  add(message: Message) {
    const place = this.placeFor(message)
    if (place === 0 && this.ids.length > 0) return
    this.messages.set(message.msgID, message)
    if (!this.hasNewer && !this.ids.includes(message.msgID)) this.ids.splice(place, 0, message.msgID)
  }

  remove(msgIDs: string[]) {
    const gone = new Set(msgIDs)
    if (this.ids.some((id) => gone.has(id))) this.ids = this.ids.filter((id) => !gone.has(id))
    for (const id of gone) this.messages.delete(id)
  }

  /** A message that is sent again stands behind those that came in the meantime. */
  moveToEnd(msgID: string) {
    if (!this.hasNewer && this.ids.includes(msgID)) this.ids = [...this.ids.filter((id) => id !== msgID), msgID]
  }

  /** The conversation has been emptied. */
  clear() {
    this.run++
    this.loading = null
    this.remove(this.ids)
    this.hasOlder = this.hasNewer = false
  }

  /** Begins anew, as if nothing had been loaded. */
  forget() {
    this.clear()
    this.isLoaded = this.hasFailed = false
  }

  /** Keeps the newest page for the next time that the chat opens. */
  trim() {
    this.run++
    this.loading = null
    if (this.hasNewer) this.forget()
    else if (this.ids.length > pageSize) {
      this.remove(this.ids.slice(0, -pageSize))
      this.hasOlder = true
    }
  }

  /** At the end, but for the last ones of a burst: those behind them may have come with a page already. */
  private placeFor({ seq }: Message): number {
    let place = this.ids.length
    if (!seq) return place
    for (let index = place - 1; index >= 0; index--) {
      const other = Number(this.messages.get(this.ids[index]!)?.seq)
      if (other > Number(seq)) place = index
      else if (other) break
    }
    return place
  }

  private async ask(query: Partial<HistoryQuery>): Promise<HistoryPage | null> {
    const { userID, groupID } = this.peer
    const whose = groupID ? { groupID } : { userID }
    const { run } = this
    const page = await dataOf(chat.getHistoryMessageList({ ...whose, count: pageSize, direction: 'older', source: 'cloud', ...query }))
    if (run === this.run) this.hasFailed = !page
    return page
  }

  private async loadPage(loading: 'older' | 'newer', query: Partial<HistoryQuery>) {
    const { run } = this
    this.loading = loading
    const page = await this.ask(query)
    if (run !== this.run) return null
    this.loading = null
    return page
  }

  /** Takes the messages in, and answers the ids of those that were not there. */
  private keep(page: Message[]): string[] {
    const shown = new Set(this.ids)
    for (const message of page) this.messages.set(message.msgID, message)
    return page.flatMap(({ msgID }) => (shown.has(msgID) ? [] : msgID))
  }

  private exchange(page: Message[], { isFinished }: HistoryPage) {
    const ids = new Set(page.map(({ msgID }) => msgID))
    this.keep(page)
    const gone = this.ids.filter((id) => !ids.has(id))
    this.ids = [...ids]
    this.remove(gone)
    this.hasOlder = !isFinished
    this.hasNewer = false
    this.isLoaded = true
  }

  private joinNewest(page: HistoryPage, isBeingRead: boolean) {
    const newest = page.messageList.toReversed()
    const ids = new Set(newest.map(({ msgID }) => msgID))
    const first = this.ids.findIndex((id) => ids.has(id))
    // What has arrived meanwhile stands in both, and is no bridge to what was there before.
    const doMeet = first === 0 || this.ids.includes(newest[0]?.msgID ?? '')
    if (!doMeet && isBeingRead && this.ids.length) {
      if (first > 0) this.remove(this.ids.slice(first))
      this.hasNewer = true
      return
    }
    if (!doMeet) return this.exchange(newest, page)
    // What stands behind the page has arrived, or was written, while it was on its way.
    const last = this.ids.findLastIndex((id) => ids.has(id))
    const after = this.ids.slice(last + 1)
    this.keep(newest)
    this.ids = [...this.ids.slice(0, first), ...ids, ...after]
    if (first === 0) this.hasOlder = !page.isFinished
    this.isLoaded = true
  }
}
