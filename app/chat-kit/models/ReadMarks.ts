import { observable, reaction } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { isPageVisible } from '../../core/pages/isPageVisible'
import type { Route } from '../../core/pages/navigator'
import { chat, conversationIDOf, type Message } from '../../platform/chat'
import { isChatMessage } from './customData'
import type { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'

const pauseMs = 1000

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
  private seen = 0

  constructor(
    private readonly history: History,
    private readonly group: KitGroup | null,
  ) {}

  /** Starts tracking the chat on its page. Returns a function that stops it. */
  startTracking = (page: Route): (() => void) => {
    const { scrolledUpChecks } = this.history
    const reader = () => this.position !== 'bottom'
    scrolledUpChecks.push(reader)
    const endings = [
      reaction(() => this.isInitialJumpDone && isPageVisible(page) && this.isAtNewest && this.newestSeq, this.see),
      chat.onMessages({ new: this.count }),
    ]
    return () => {
      for (const end of endings) end()
      scrolledUpChecks.splice(scrolledUpChecks.indexOf(reader), 1)
      void this.markMessageAsRead()
    }
  }

  /** Called when the list is at the newest message. */
  showLatestUnread = () => {
    this.position = 'bottom'
    this.newMessageCount = 0
  }

  /** The `seq` of the last message from another user. */
  private get newestSeq() {
    const { messages } = chatGlobalModel
    const newest = this.history.ids.findLast((id) => messages.get(id)?.isSelf === false)
    return Number(messages.get(newest ?? '')?.seq)
  }

  private get isAtNewest() {
    return this.position === 'bottom' && !this.history.hasNewer
  }

  /** Marks messages as read after a pause, to combine several, or at once when the user looks away. */
  private see = (seq: number | false) => {
    if (!seq) return void this.markMessageAsRead()
    this.seen = seq
    this.markAfterPause()
  }

  /** Marks only messages up to `seen`, because newer ones may arrive before the request. */
  private markMessageAsRead = async () => {
    const { seen, group } = this
    if (!seen) return
    this.seen = 0
    const { userID, groupID } = this.history.peer
    const { code } = await (groupID ? chat.markGroupRead(groupID, seen) : chat.markC2CRead(userID, seen))
    group?.applyErrorCode(code)
  }

  private readonly markAfterPause = debounce(this.markMessageAsRead, pauseMs)

  private count = (message: Message) => {
    if (conversationIDOf(message) === this.history.peer.conversationID && isChatMessage(message) && !this.isAtNewest) this.newMessageCount++
  }
}
