import { observable, reaction } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { isSeen } from '../../core/pages/isSeen'
import type { Route } from '../../core/pages/navigator'
import { chat, conversationIDOf, type Message } from '../../platform/chat'
import { isSaid } from './customData'
import type { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'

const pauseMs = 1000

/** How far the list has been scrolled from the newest message. */
type HistoryMessagePosition = 'bottom' | 'inTwoScreen' | 'awayTwoScreen'

/** What the user has seen of an open chat. The service is told, and with it the other side. */
export class ReadMarks {
  @observable accessor position: HistoryMessagePosition = 'bottom'
  /** What has come while the user was reading further up. */
  @observable accessor newMessageCount = 0
  /** The chat stands where it was to open. */
  @observable accessor hasArrived = false
  /** The number of the last message that was seen, until it is marked. */
  private seen = 0

  constructor(
    private readonly history: History,
    private readonly group: KitGroup | null,
  ) {}

  /** Follows the chat on its page until the answer is called. */
  follow = (page: Route): (() => void) => {
    const { readers } = this.history
    const reader = () => this.position !== 'bottom'
    readers.push(reader)
    const endings = [
      reaction(() => this.hasArrived && isSeen(page) && this.isAtNewest && this.newestSeq, this.see),
      chat.onMessages({ new: this.count }),
    ]
    return () => {
      for (const end of endings) end()
      readers.splice(readers.indexOf(reader), 1)
      void this.markMessageAsRead()
    }
  }

  /** The list stands at the newest message. */
  showLatestUnread = () => {
    this.position = 'bottom'
    this.newMessageCount = 0
  }

  /** The number of the last message that others have written. */
  private get newestSeq() {
    const { messages } = chatGlobalModel
    const newest = this.history.ids.findLast((id) => messages.get(id)?.isSelf === false)
    return Number(messages.get(newest ?? '')?.seq)
  }

  private get isAtNewest() {
    return this.position === 'bottom' && !this.history.hasNewer
  }

  /** Messages in a row are marked together after a pause, or as soon as the user looks away. */
  private see = (seq: number | false) => {
    if (!seq) return void this.markMessageAsRead()
    this.seen = seq
    this.markAfterPause()
  }

  /** What has come since is not marked, however late the service hears of this. */
  private markMessageAsRead = async () => {
    const { seen, group } = this
    if (!seen) return
    this.seen = 0
    const { userID, groupID } = this.history.peer
    const { code } = await (groupID ? chat.markGroupRead(groupID, seen) : chat.markC2CRead(userID, seen))
    group?.noteRefusal(code)
  }

  private readonly markAfterPause = debounce(this.markMessageAsRead, pauseMs)

  private count = (message: Message) => {
    if (conversationIDOf(message) === this.history.peer.conversationID && isSaid(message) && !this.isAtNewest) this.newMessageCount++
  }
}
