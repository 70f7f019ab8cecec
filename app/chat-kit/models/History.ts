import { observable, observableRef, runInAction } from 'mobx'
import { throttle } from '../../core/helpers/throttle'
import { chat, conversationIDOf, ElemType, endPosition, type HistoryQuery, type Message, MessageStatus, Thread } from '../../platform/chat'
import { dataOf } from '../core/responses'

const pageSize = 20
/** Maximum number of messages to request when looking for the first unread one. */
const maxSearched = 500
/** Largest page of a refresh. A larger response could block a slow connection until it times out. */
const maxPageSize = 60

export interface Peer {
  conversationID: string
  /** Either `userID` or `groupID` is empty. */
  userID: string
  groupID: string
}

/** Stands for the `seq` of the newest message. */
const latestSeq = Number.POSITIVE_INFINITY

const isCountedAsUnread = ({ isSelf, elemType, status }: Message) =>
  !isSelf && elemType !== ElemType.groupTips && status !== MessageStatus.revoked

/**
 * The messages of a conversation as the chat shows them. `thread` holds all loaded messages. Gaps divide them into stretches, and
 * `ids` contains the stretch that the user is reading. Loading more does not move the user to another stretch. While the newest
 * messages are shown, new ones appear at once, even if some before them are still missing.
 */
export class History {
  /** Ids of the shown messages, oldest first. */
  @observableRef accessor ids: string[] = []
  @observable accessor hasOlder = false
  /** Whether there are newer messages than those in `ids`. The user then reads an older part of the history. */
  @observable accessor hasNewer = false
  /** True once a first page was loaded. Empty `ids` then mean that there are no messages. */
  @observable accessor isLoaded = false
  @observable accessor loading: 'older' | 'newer' | null = null
  /** Whether the last request for a page failed. Scrolling to the same end of the list again repeats the request. */
  @observable accessor hasFailed = false
  /** For each open page of this chat, a function that returns whether the user has scrolled up. The top page is last. */
  readonly scrolledUpChecks: (() => boolean)[] = []
  private thread: Thread
  private shownStretch = { from: 0, to: 0 }

  constructor(
    readonly peer: Peer,
    private readonly messages: Map<string, Message>,
  ) {
    this.thread = new Thread(messages)
  }

  /** Whether the newest messages are loaded without a gap. */
  get isCaughtUp() {
    return this.thread.newestStretchEnd === this.thread.newest
  }

  /** Ids of all loaded messages, including those that are not shown. */
  get knownIDs() {
    return this.thread.between()
  }

  /** Shows the newest messages stored on this phone at once, and then loads them from the service. */
  open = async () => {
    if (this.ids.length) return void (await this.refresh())
    await this.loadLocal()
    await this.reload()
  }

  /** Loads the newest page from this phone only. */
  loadLocal = () => this.request({ source: 'local' })
  /** Loads the newest page from the service, with the messages that are missing before it, up to `maxPageSize` in all. */
  refresh = () => this.request({ count: Math.min(this.thread.newest - this.thread.newestStretchEnd + pageSize, maxPageSize) })
  /** Loads messages that are missing before the newest one. There may be none, because the service can skip a `seq`. */
  catchUp = throttle(() => void (this.isCaughtUp || this.refresh()), 1000)

  /**
   * Reloads the newest page and up to `maxPageSize` shown messages before it, because events may have been missed. Discards other
   * loaded messages that are not shown. They are loaded again when needed.
   */
  reload = async () => {
    const page = await this.refresh()
    if (!page) return
    const { thread, shownStretch } = this
    for (const stretch of thread.stretches) if (stretch !== shownStretch && stretch !== thread.stretchAt(latestSeq)) thread.forget(stretch)
    const oldestSeq = Number(page.findLast(({ seq }) => seq)?.seq ?? 0)
    const lastMsgSeq = Math.min(oldestSeq - 1, shownStretch.to)
    const { length } = thread.between(shownStretch.from, lastMsgSeq)
    if (length) void this.request({ lastMsgSeq, count: Math.min(length, maxPageSize) })
  }

  loadOlder = (count = pageSize) => this.loadPage('older', this.hasOlder, { lastMsgSeq: this.shownStretch.from - 1, count })
  loadNewer = (count = pageSize) =>
    this.loadPage('newer', this.shownStretch.to < this.thread.newest, { lastMsgSeq: this.shownStretch.to + 1, count })

  /** Finds the `seq` of a message. An unsent message has none, so this returns the `seq` of the message before it. */
  findSeq = async (msgID: string): Promise<number | undefined> => {
    const foundMessage = (await dataOf(chat.findMessages([msgID])))?.find(
      (message) => conversationIDOf(message) === this.peer.conversationID,
    )
    if (foundMessage?.after !== endPosition) return foundMessage && (Number(foundMessage.seq) || foundMessage.after || 1)
    await this.refresh()
    return this.thread.newestStretchEnd
  }

  /** Loads the messages around a `seq`. Resolves to the message with that `seq`, or else to the last one before it. */
  loadAround = async (seq: number): Promise<Message | undefined> => {
    const lastMsgSeq = Math.max(seq, 0)
    const [olderPage, newerPage] = await Promise.all([this.request({ lastMsgSeq }), this.request({ lastMsgSeq, direction: 'newer' })])
    return newerPage ? olderPage?.find((message) => message.seq) : undefined
  }

  /**
   * Loads the messages around the first of `count` unread ones, and resolves to that message. `newest` is the `seq` of the newest
   * message. Looks for the first unread message on one big page, because not all messages count as unread. If the message is not on
   * that page, estimates its `seq` from `count`.
   */
  loadFirstUnread = async (count: number, newest: number): Promise<Message | undefined> => {
    const page = await this.request({ lastMsgSeq: newest, count: Math.min(2 * count, maxSearched) })
    return this.loadAround(Number(page?.filter(isCountedAsUnread)[count - 1]?.seq ?? newest - count + 1))
  }

  /** Shows the messages around a `seq`, as far as they are loaded without a gap. */
  show = (seq: number) => {
    const { thread } = this
    this.shownStretch = thread.stretchAt(seq) ?? thread.stretchAt(latestSeq) ?? { from: 0, to: 0 }
    const { from, to } = this.shownStretch
    runInAction(() => {
      this.hasOlder = from > 1
      this.hasNewer = seq !== latestSeq && to < thread.newest
      this.ids = thread.between(from, this.hasNewer ? to : latestSeq)
      this.isLoaded = thread.stretches.length > 0 || this.ids.length > 0
    })
  }

  /** Returns to the newest messages. Resolves to false if they can't be loaded, or if `isWanted` returns false by then. */
  showNewest = async (isWanted = () => true): Promise<boolean> => {
    const isUpToDate = this.isCaughtUp || (await this.refresh()) !== null
    if (!isUpToDate || !isWanted()) return false
    this.show(latestSeq)
    return true
  }

  /** Adds or updates a message. */
  put(message: Message) {
    this.change(() => this.thread.add(message))
  }

  remove(msgIDs: string[]) {
    this.change(() => this.thread.delete(msgIDs))
    if (!this.ids.length) void this.loadOlder() // an empty list can't be scrolled to load more
  }

  /** Removes all messages, because the conversation was cleared. */
  clear() {
    const { newest } = this.thread
    runInAction(() => {
      this.forget() // so that responses in flight are ignored
      this.change(() => this.thread.addMessages([], { from: 0, to: newest }))
    })
  }

  /** Discards everything that is loaded, so that it is loaded again. */
  forget() {
    this.thread.remove(this.knownIDs)
    this.thread = new Thread(this.messages)
    this.loading = null
    this.hasFailed = false
    this.show(latestSeq)
  }

  /**
   * Applies a change, and then shows the newest messages, unless the user is reading older ones that still exist. Users read older
   * messages after a jump, or after scrolling up if a gap separates the shown messages from the newest.
   */
  private change(applyChange: () => void) {
    runInAction(() => {
      applyChange()
      const { thread, shownStretch } = this
      const isReadingOlder =
        this.hasNewer || (this.scrolledUpChecks.at(-1)?.() && thread.stretchAt(shownStretch.to) !== thread.stretchAt(latestSeq))
      this.show(isReadingOlder && thread.between(shownStretch.from, shownStretch.to).length ? shownStretch.to : latestSeq)
    })
  }

  /** Requests a page and adds it to the thread. Resolves to null on failure, or if `forget` was called meanwhile. */
  private async request(options: Partial<HistoryQuery>): Promise<Message[] | null> {
    const { thread, peer } = this
    const { newest } = thread
    const target = peer.groupID ? { groupID: peer.groupID } : { userID: peer.userID }
    const query: HistoryQuery = { ...target, count: pageSize, direction: 'older', source: 'cloud', ...options }
    const page = await dataOf(chat.getHistoryMessageList(query))
    if (thread !== this.thread) return null
    this.hasFailed = !page
    if (!page) return null
    this.change(() => thread.addPage(page, query, newest))
    return page.messageList
  }

  private async loadPage(direction: 'older' | 'newer', hasMore: boolean, query: Partial<HistoryQuery>) {
    if (!hasMore || this.loading) return
    const { thread } = this
    this.loading = direction
    await this.request({ direction, ...query })
    if (thread === this.thread) this.loading = null
  }
}
