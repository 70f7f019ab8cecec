import { observable, observableRef, runInAction } from 'mobx'
import { paced } from '../../core/helpers/paced'
import { behindAll, chat, conversationIDOf, ElemType, type HistoryQuery, type Message, MessageStatus, Thread } from '../../platform/chat'
import { dataOf } from '../core/answers'

/** How many messages a page of the history has. */
export const pageSize = 20
/** A longer page is asked for by nobody. */
const longestPage = 500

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
 * what is known; the user alone goes elsewhere.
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
  /** One for each page that shows the chat. The last one says whether the user reads further up: what comes behind a hole then waits there. */
  readonly readers: (() => boolean)[] = []
  private thread: Thread
  private shown = { from: 0, to: 0 }

  constructor(
    readonly peer: Peer,
    private readonly messages: Map<string, Message>,
  ) {
    this.thread = new Thread(messages)
  }

  get isBeingRead() {
    return this.readers.at(-1)?.() ?? false
  }

  /** All that is known, also what is not shown now. */
  get knownIDs() {
    return this.thread.between()
  }

  /** The newest page: what the phone knows at once, then what the service says. */
  open = async () => {
    if (!this.ids.length) await this.showKnown()
    await this.refresh()
  }

  /** What this phone knows of the newest page. */
  showKnown = () => this.ask({ source: 'local' })
  /** The newest page, as the service has it now. */
  refresh = () => this.ask({})
  /** More has come than was told. */
  catchUp = paced(() => void this.refresh(), 200)

  /**
   * After a break the newest page is read first, then the end of what is shown, for some of it may have gone; and all else when it is
   * wanted. A long page would hold up a slow line until it breaks again.
   */
  renew = async () => {
    const { thread, shown } = this
    thread.stretches = thread.stretches.filter((stretch) => stretch === shown)
    const page = await this.refresh()
    if (page && this.ids.length) void this.ask({ lastMsgSeq: this.shown.to, count: Math.min(this.ids.length, 3 * pageSize) })
  }

  loadOlder = (count = pageSize) => this.loadPage('older', this.hasOlder, { lastMsgSeq: this.shown.from - 1, count })
  loadNewer = (count = pageSize) => this.loadPage('newer', this.hasNewer, { lastMsgSeq: this.shown.to + 1, count })

  /** The number of a message of this conversation. What has not reached the service has none, and stands behind another one. */
  placeOf = async (msgID: string): Promise<number | undefined> => {
    const found = (await dataOf(chat.findMessages([msgID])))?.find((message) => conversationIDOf(message) === this.peer.conversationID)
    if (found?.after !== behindAll) return Number(found?.seq) || found?.after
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
    const page = await this.ask({ lastMsgSeq: newest, count: Math.min(2 * count, longestPage) })
    return this.loadAround(Number(page?.filter(isCounted)[count - 1]?.seq ?? newest - count + 1))
  }

  /** Goes to the stretch around a number. Who reads in the past stays there, and so does who reads further up. */
  show = (seq = this.hasNewer || this.isBeingRead ? this.shown.to : present) => {
    const { thread } = this
    this.shown = thread.at(seq) ?? thread.at(present) ?? { from: 0, to: 0 }
    const { from, to } = this.shown
    runInAction(() => {
      this.hasOlder = from > 1
      this.hasNewer = to < thread.newest
      this.ids = thread.between(from, this.hasNewer ? to + 0.5 : present)
      this.isLoaded = thread.stretches.length > 0 || this.ids.length > 0
    })
  }

  /** Leaves the past for the newest messages. Answers whether the user is there. */
  showNewest = async (isWanted = () => true): Promise<boolean> => {
    const isKnown = this.thread.end === this.thread.newest || (await this.refresh()) !== null
    if (!isKnown || !isWanted()) return false
    this.show(present)
    return true
  }

  /** Takes in a message that has come or changed. Where others before it have not been told, it comes with its page. */
  put(message: Message): boolean {
    const seq = Number(message.seq)
    const before = this.thread.at(seq)
    const isNext = !before || seq <= before.to + 1
    if (isNext) this.change(() => this.thread.take([message], seq ? { from: seq, to: seq } : undefined))
    else this.remove([message.msgID]) // it is on its way no longer
    return isNext
  }

  /** They have been deleted. */
  remove(msgIDs: string[]) {
    this.change(() => this.thread.remove(msgIDs))
    if (this.ids.length) return
    void this.loadOlder() // nobody can scroll there
    void this.loadNewer()
  }

  /** The conversation has been emptied. */
  clear() {
    this.change(() => {
      this.thread.remove(this.knownIDs)
      this.thread.take([], { from: 0, to: this.thread.newest })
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

  /** Keeps the newest page for the next time that the chat opens. */
  trim() {
    this.thread.trim(pageSize)
    this.show(present)
    if (this.hasNewer) this.forget()
  }

  private change(change: () => void) {
    runInAction(() => {
      change()
      this.show()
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
