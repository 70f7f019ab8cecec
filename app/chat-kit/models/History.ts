import { observable, observableShallow, runInAction } from 'mobx'
import { chat, ElemType, type HistoryPage, type HistoryQuery, type Message, MessageStatus } from '../../platform/chat'
import { dataOf } from '../core/answers'

/** How many messages a page of the history has. */
export const pageSize = 20
/** So far back the first unread message is looked for; beyond, it is where it would be if all had been counted. */
const mostSearched = 500

export interface Peer {
  conversationID: string
  /** One of them is empty. */
  userID: string
  groupID: string
}

const isCounted = ({ isSelf, elemType, status }: Message) => !isSelf && elemType !== ElemType.groupTips && status !== MessageStatus.revoked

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
  private readonly deleted = new Set<string>()

  constructor(
    readonly peer: Peer,
    private readonly messages: Map<string, Message>,
  ) {}

  /** The newest page: what the phone knows at once, then what the service says. */
  open = async () => {
    if (!this.ids.length) await this.showKnown()
    await this.refresh()
  }

  /** What this phone knows of the newest page. */
  showKnown = async () => {
    const run = this.run
    const known = await this.ask({ source: 'local' })
    if (known?.messageList.length && run === this.run && !this.hasNewer) this.joinNewest(known, false)
  }

  /**
   * Reads the newest page again, and joins it to what is shown. Where too much has come in between for the two to meet, it
   * takes the place of what is shown, unless somebody reads there.
   */
  refresh = async (isBeingRead = false) => {
    const run = this.run
    const before = new Set(this.ids.filter((id) => this.messages.get(id)?.seq))
    const page = await this.ask({})
    if (!page || run !== this.run || this.hasNewer) return
    this.joinNewest(page, isBeingRead, before)
  }

  /** Leaves the past for the newest messages. */
  showNewest = async () => {
    if (!this.hasNewer) return true
    const run = this.beginAnew()
    const page = await this.ask({})
    if (!page || run !== this.run) return false
    this.exchange(page.messageList.toReversed(), page)
    return true
  }

  loadOlder = async (count = pageSize) => {
    const [first] = this.ids
    if (!first || !this.hasOlder || this.loading) return
    const page = await this.loadPage('older', { lastMsgID: first, count })
    if (!page || this.ids[0] !== first) return
    this.ids = [...this.keep(page.messageList.toReversed()), ...this.ids]
    this.hasOlder = !page.isFinished
  }

  loadNewer = async (count = pageSize) => {
    const last = this.ids.at(-1)
    if (!last || !this.hasNewer || this.loading) return
    const page = await this.loadPage('newer', { lastMsgID: last, count, direction: 'newer' })
    if (!page || this.ids.at(-1) !== last) return
    this.ids = [...this.ids, ...this.keep(page.messageList)]
    this.hasNewer = !page.isFinished
  }

  /**
   * Exchanges the stretch for the one around a message, and answers the message, where it is still there. It is given by its
   * number, or itself: what has not reached the service has no number. The present stretch stays where the other one comes
   * after it is wanted.
   */
  loadAround = async (place: number | Message, isWanted: () => boolean = () => true): Promise<Message | null> => {
    const run = this.beginAnew()
    const isNumber = typeof place === 'number'
    const before = await this.ask(isNumber ? { lastMsgSeq: Math.max(place, 0) } : { lastMsgID: place.msgID })
    const page = [...(isNumber ? [] : [place]), ...(before?.messageList ?? [])]
    const [found] = page
    if (!before || !found || run !== this.run) return null
    this.keep(page) // what is taken back from now on is so here too
    const after = await this.ask({ lastMsgID: found.msgID, direction: 'newer' })
    if (!after || run !== this.run || !isWanted()) return null
    const present = page.flatMap((message) => (this.deleted.has(message.msgID) ? [] : (this.messages.get(message.msgID) ?? message)))
    this.exchange([...present.toReversed(), ...after.messageList], before)
    this.hasNewer = !after.isFinished
    return this.messages.get(found.msgID) ?? null
  }

  /**
   * Exchanges the stretch for the one around the first of so many unread messages, and answers it. `newest` is the number of
   * the last one. One's own messages, what tells of the group and what was taken back have numbers too, and are not unread.
   */
  loadUnread = async (count: number, newest: number, isWanted: () => boolean): Promise<Message | null> => {
    const run = this.beginAnew()
    const page = await this.ask({ lastMsgSeq: newest, count: Math.min(2 * count, mostSearched) })
    if (run !== this.run || !isWanted()) return null
    const unread = page?.messageList.filter(isCounted) ?? []
    return this.loadAround(Number(unread[count - 1]?.seq ?? newest - count + 1), isWanted)
  }

  /**
   * Puts a message where it belongs, also one that is there: in the order of the service's numbers. What is on its way stands at
   * the end, and what was refused stays where it was then. In the past, a new one waits until the user comes back from there.
   */
  put(message: Message) {
    const { msgID } = message
    const at = this.ids.lastIndexOf(msgID)
    if (at < 0 && this.hasNewer) return
    const place = this.placeFor(message, at)
    if (at !== 0 && place === 0 && this.hasOlder) return this.leaveOut([msgID]) // it comes with its page
    runInAction(() => {
      this.messages.set(msgID, message)
      if (place === at) return
      if (at >= 0) this.ids.splice(at, 1)
      this.ids.splice(at >= 0 && at < place ? place - 1 : place, 0, msgID)
    })
  }

  /** They have been deleted. */
  remove(msgIDs: string[]) {
    for (const id of msgIDs) this.deleted.add(id)
    this.leaveOut(msgIDs)
  }

  /** The conversation has been emptied. */
  clear() {
    this.beginAnew()
    this.leaveOut(this.ids)
    this.hasOlder = this.hasNewer = false
  }

  /** Begins anew, as if nothing had been loaded. */
  forget() {
    this.clear()
    this.isLoaded = this.hasFailed = false
  }

  /** Keeps the newest page for the next time that the chat opens. */
  trim() {
    this.beginAnew()
    if (this.hasNewer) this.forget()
    else if (this.ids.length > pageSize) {
      this.leaveOut(this.ids.slice(0, -pageSize))
      this.hasOlder = true
    }
  }

  /** What is still on its way comes too late. */
  private beginAnew() {
    this.loading = null
    return ++this.run
  }

  private leaveOut(msgIDs: string[]) {
    const gone = new Set(msgIDs)
    if (this.ids.some((id) => gone.has(id))) this.ids = this.ids.filter((id) => !gone.has(id))
    for (const id of gone) this.messages.delete(id)
  }

  /** `at` is where the message stands now. */
  private placeFor(message: Message, at: number): number {
    const isBefore = (id: string | undefined) => {
      const other = this.messages.get(id ?? '')
      if (!other || message.status === MessageStatus.sending) return true
      return other.status !== MessageStatus.sending && !(message.seq && Number(other.seq) > Number(message.seq))
    }
    const { ids } = this
    const wasSending = this.messages.get(message.msgID)?.status === MessageStatus.sending
    if (at >= 0 && message.status === MessageStatus.sending) return wasSending ? at : ids.length
    const isInPlace = at >= 0 && isBefore(ids[at - 1]) && (at === ids.length - 1 || !isBefore(ids[at + 1]))
    if (isInPlace) return at
    let place = ids.length
    while (place > 0 && (place - 1 === at || !isBefore(ids[place - 1]))) place--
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
    this.leaveOut(gone)
    this.hasOlder = !isFinished
    this.hasNewer = false
    this.isLoaded = true
  }

  /** `before`: what the service had when it was asked. It is gone where the page lacks it. */
  private joinNewest(page: HistoryPage, isBeingRead: boolean, before = new Set<string>()) {
    const newest = page.messageList.toReversed()
    const ids = new Set(newest.map(({ msgID }) => msgID))
    const first = this.ids.findIndex((id) => ids.has(id))
    const oldest = newest[0]?.msgID ?? ''
    // What has arrived meanwhile is no bridge to what was there before.
    const doMeet = first === 0 || (before.has(oldest) && this.ids.includes(oldest))
    const lastBefore = this.ids.findLastIndex((id) => before.has(id))
    if (!doMeet && isBeingRead && lastBefore >= 0) {
      this.leaveOut(this.ids.slice(lastBefore + 1))
      this.hasNewer = true
      return
    }
    if (!doMeet) return this.exchange(newest, page)
    // What has arrived, or was written, while the page was on its way.
    const newestSeq = Math.max(...newest.map(({ seq }) => Number(seq)))
    const shown = this.ids.slice(first).flatMap((id) => (ids.has(id) ? [] : this.messages.get(id)!))
    const isLater = ({ msgID, seq, status }: Message) => status === MessageStatus.sending || (Number(seq) > newestSeq && !before.has(msgID))
    this.keep(newest)
    this.ids = [...this.ids.slice(0, first), ...ids]
    this.leaveOut(shown.flatMap((message) => (isLater(message) ? [] : message.msgID)))
    for (const message of shown.filter(isLater)) this.put(message)
    if (first === 0) this.hasOlder = !page.isFinished
    this.isLoaded = true
  }
}
