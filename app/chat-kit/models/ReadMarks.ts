import { observable, reaction } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { isPageVisible } from '../../core/pages/isPageVisible'
import type { Route } from '../../core/pages/navigator'
import { chat, conversationIDOf, type Message } from '../../platform/chat'
import { isChatMessage } from './customData'
import type { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'

const markDelayMs = 1000

/** How far the list has been scrolled from the newest message. */
type HistoryMessagePosition = 'bottom' | 'inTwoScreen' | 'awayTwoScreen'

/** Tracks which messages of an open chat the user has seen, and marks them as read on the service. */
export class ReadMarks {
  @observable accessor position: HistoryMessagePosition = 'bottom'
  /** The number of messages that arrived while the user was reading older ones. */
  @observable accessor newMessageCount = 0
  /** Whether the chat has reached the message at which it opens. Before that, nothing counts as seen. */
  @observable accessor isInitialJumpDone = false
  /** The `seq` of the last seen message, or 0 if it is already marked as read. */
  private seenSeq = 0

  constructor(
    private readonly history: History,
    private readonly group: KitGroup | null,
  ) {}

  /** Starts tracking the chat on its page. Returns a function that stops it. */
  startTracking = (page: Route): (() => void) => {
    const { scrolledUpChecks } = this.history
    const isScrolledUp = () => this.position !== 'bottom'
    scrolledUpChecks.push(isScrolledUp)
    const cleanups = [
      reaction(() => this.isInitialJumpDone && isPageVisible(page) && this.isAtNewest && this.newestReceivedSeq, this.handleSeen),
      chat.onMessages({ new: this.countNew }),
    ]
    return () => {
      for (const cleanUp of cleanups) cleanUp()
      scrolledUpChecks.splice(scrolledUpChecks.indexOf(isScrolledUp), 1)
      void this.markMessageAsRead()
    }
  }

  /** Called when the list is at the newest message. */
  showLatestUnread = () => {
    this.position = 'bottom'
    this.newMessageCount = 0
  }

  /** The `seq` of the last message from another user. */
  private get newestReceivedSeq() {
    const { messages } = chatGlobalModel
    const newestID = this.history.ids.findLast((id) => messages.get(id)?.isSelf === false)
    return Number(messages.get(newestID ?? '')?.seq)
  }

  private get isAtNewest() {
    return this.position === 'bottom' && !this.history.hasNewer
  }

  /** Marks seen messages as read: after a pause, so that several share a request, or at once if the user scrolls up or leaves. */
  private handleSeen = (seq: number | false) => {
    if (!seq) return void this.markMessageAsRead()
    this.seenSeq = seq
    this.markAfterPause()
  }

  /** Marks only messages up to `seenSeq`, because newer ones may arrive before the request. */
  private markMessageAsRead = async () => {
    const { seenSeq, group } = this
    if (!seenSeq) return
    this.seenSeq = 0
    const { userID, groupID } = this.history.peer
    const { code } = await (groupID ? chat.markGroupRead(groupID, seenSeq) : chat.markC2CRead(userID, seenSeq))
    group?.applyErrorCode(code)
  }

  private readonly markAfterPause = debounce(this.markMessageAsRead, markDelayMs)

  private countNew = (message: Message) => {
    if (conversationIDOf(message) === this.history.peer.conversationID && isChatMessage(message) && !this.isAtNewest) this.newMessageCount++
  }
}
