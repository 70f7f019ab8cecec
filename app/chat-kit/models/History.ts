import { observable, observableRef, runInAction } from 'mobx'
import { paced } from '../../core/helpers/paced'
import { behindAll, chat, conversationIDOf, ElemType, type HistoryQuery, type Message, MessageStatus, Thread } from '../../platform/chat'
import { dataOf } from '../core/answers'

/** How many messages a page of the history has. */
export const pageSize = 20
/** So far back the first unread message is looked for. */
const mostSearched = 500
/** A longer page would hold up a slow line until it breaks. */
const mostAtOnce = 60

export interface Peer {
  conversationID: string
  /** One of them is empty. */
  userID: string
  groupID: string
}

/** Where the newest messages are. */
const present = Number.POSITIVE_INFINITY

const isCounted = ({ isSelf, elemType, status }: Message) => !isSelf && elemType !== ElemType.groupTips && status !== MessageStatus.revoked

/**
 * One conversation as it is shown: of what is known of it, the one stretch around the place where the user is. Answers only add to
 * what is known; the user alone goes elsewhere. In the present, what comes shows at once, though others before it may still be missing.
 */
export class History {
  /** The messages of the stretch, oldest first. */
  @observableRef accessor ids: string[] = []
  /** There is more before the first message. */
  @observable accessor hasOlder = false
  /** There is more behind the last message: the stretch lies in the past. */
  @observable accessor hasNewer = false
  /** The first page has come, so that no messages means that there are none. */
  @observable accessor isLoaded = false
  @observable accessor loading: 'older' | 'newer' | null = null
  /** The last page that was asked for did not come; it is asked for again when the user looks for it. */
  @observable accessor hasFailed = false
  /** One for each page that shows the chat. The last one says whether the user reads further up. */
  readonly readers: (() => boolean)[] = []
  private thread: Thread
  private shown = { from: 0, to: 0 }

  constructor(
    readonly peer: Peer,
    private readonly messages: Map<string, Message>,
  ) {
    this.thread = new Thread(messages)
  }

  /** None is missing before the newest message. */
  get isCaughtUp() {
    return this.thread.end === this.thread.newest
  }

  /** All that is known, also what is not shown now. */
  get knownIDs() {
    return this.thread.between()
  }

  /** The newest page: what the phone knows at once, then what the service says. */
  open = async () => {
    if (this.ids.length) return void (await this.refresh())
    await this.showKnown()
    await this.renew()
  }

  /** What this phone knows of the newest page. */
  showKnown = () => this.ask({ source: 'local' })
  /**
   * The newest page, as the service has it now. Where others are missing before the newest message it is longer, so that it still
   * reaches what is shown.
   */
  refresh = () => this.ask({ count: Math.min(this.thread.newest - this.thread.end + pageSize, mostAtOnce) })
  /** Asks for what is missing before the newest message: nothing, where the service has left a number out. */
  catchUp = paced(() => void (this.isCaughtUp || this.refresh()), 1000)

  /** What is known may have changed unheard. The newest page is read again, then what else is shown; all else when it is wanted. */
  renew = async () => {
    const page = await this.refresh()
    if (!page) return
    const { thread, shown } = this
    for (const stretch of thread.stretches) if (stretch !== shown && stretch !== thread.at(present)) thread.forget(stretch)
    const readFrom = Number(page.findLast(({ seq }) => seq)?.seq ?? 0)
    const lastMsgSeq = Math.min(readFrom - 1, shown.to)
    const { length } = thread.between(shown.from, lastMsgSeq)
    if (length) void this.ask({ lastMsgSeq, count: Math.min(length, mostAtOnce) })
  }

  loadOlder = (count = pageSize) => this.loadPage('older', this.hasOlder, { lastMsgSeq: this.shown.from - 1, count })
  loadNewer = (count = pageSize) => this.loadPage('newer', this.shown.to < this.thread.newest, { lastMsgSeq: this.shown.to + 1, count })

  /** The number of a message of this conversation. What has not reached the service has none, and stands behind another one. */
  placeOf = async (msgID: string): Promise<number | undefined> => {
    const found = (await dataOf(chat.findMessages([msgID])))?.find((message) => conversationIDOf(message) === this.peer.conversationID)
    if (found?.after !== behindAll) return found && (Number(found.seq) || found.after || 1)
    await this.refresh()
    return this.thread.end
  }

  /** Learns what stands around a number, and answers the message there, or the last one before. */
  loadAround = async (seq: number): Promise<Message | undefined> => {
    const lastMsgSeq = Math.max(seq, 0)
    const [before, after] = await Promise.all([this.ask({ lastMsgSeq }), this.ask({ lastMsgSeq, direction: 'newer' })])
    return after ? before?.find((message) => message.seq) : undefined
  }

  /**
   * Learns what stands around the first of so many unread messages, and answers it. `newest` is the number of the last one. One's
   * own messages, what tells of the group and what was taken back have numbers too, and are not unread. Further back than a page
   * reaches, the first one is where it would be if all had been counted.
   */
  loadUnread = async (count: number, newest: number): Promise<Message | undefined> => {
    const page = await this.ask({ lastMsgSeq: newest, count: Math.min(2 * count, mostSearched) })
    return this.loadAround(Number(page?.filter(isCounted)[count - 1]?.seq ?? newest - count + 1))
  }

  /** Goes to the stretch around a number. */
  show = (seq: number) => {
    const { thread } = this
    this.shown = thread.at(seq) ?? thread.at(present) ?? { from: 0, to: 0 }
    const { from, to } = this.shown
    runInAction(() => {
      this.hasOlder = from > 1
      this.hasNewer = seq !== present && to < thread.newest
      this.ids = thread.between(from, this.hasNewer ? to : present)
      this.isLoaded = thread.stretches.length > 0 || this.ids.length > 0
    })
  }

  /** Leaves the past for the newest messages. Answers whether the user is there. */
  showNewest = async (isWanted = () => true): Promise<boolean> => {
    const isKnown = this.isCaughtUp || (await this.refresh()) !== null
    if (!isKnown || !isWanted()) return false
    this.show(present)
    return true
  }

  /** Takes in a message that has come or changed. */
  put(message: Message) {
    this.change(() => this.thread.add(message))
  }

  /** They have been deleted. */
  remove(msgIDs: string[]) {
    this.change(() => this.thread.delete(msgIDs))
    if (!this.ids.length) void this.loadOlder() // nobody can scroll there
  }

  /** The conversation has been emptied. */
  clear() {
    const { newest } = this.thread
    runInAction(() => {
      this.forget() // with what is still on its way
      this.change(() => this.thread.take([], { from: 0, to: newest }))
    })
  }

  /** Begins anew, as if nothing had been loaded. */
  forget() {
    this.thread.remove(this.knownIDs)
    this.thread = new Thread(this.messages)
    this.loading = null
    this.hasFailed = false
    this.show(present)
  }

  /** Who reads in the past stays there while any of it is left. So does who reads further up, where the newest are no longer those below. */
  private change(change: () => void) {
    runInAction(() => {
      change()
      const { thread, shown } = this
      const isInPast = this.hasNewer || (this.readers.at(-1)?.() && thread.at(shown.to) !== thread.at(present))
      this.show(isInPast && thread.between(shown.from, shown.to).length ? shown.to : present)
    })
  }

  /** Asks for a page, and takes in what it tells. */
  private async ask(wanted: Partial<HistoryQuery>): Promise<Message[] | null> {
    const { thread, peer } = this
    const { newest } = thread
    const whose = peer.groupID ? { groupID: peer.groupID } : { userID: peer.userID }
    const query: HistoryQuery = { ...whose, count: pageSize, direction: 'older', source: 'cloud', ...wanted }
    const page = await dataOf(chat.getHistoryMessageList(query))
    if (thread !== this.thread) return null
    this.hasFailed = !page
    if (!page) return null
    this.change(() => thread.takePage(page, query, newest))
    return page.messageList
  }

  private async loadPage(direction: 'older' | 'newer', isThere: boolean, query: Partial<HistoryQuery>) {
    if (!isThere || this.loading) return
    this.loading = direction
    await this.ask({ direction, ...query })
    this.loading = null
  }
}
