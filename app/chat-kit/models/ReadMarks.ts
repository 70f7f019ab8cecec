import { observable, reaction } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { navigator, type Route } from '../../core/pages/navigator'
import { app } from '../../platform/app'
import { ChatCode, chat, conversationIDOf, type Message } from '../../platform/chat'
import { succeeded } from '../core/answers'
import { isSaid } from './customData'
import type { History } from './History'
import { chatGlobalModel } from './KitChatGlobalModel'
import type { KitGroup } from './KitGroup'
import { markLater } from './lateReadMarks'

const pauseMs = 1000

/** How far the list has been scrolled from the newest message. */
type HistoryMessagePosition = 'bottom' | 'inTwoScreen' | 'awayTwoScreen'

/** What the user has seen of an open chat. The service is told, and with it the other side. */
export class ReadMarks {
  @observable accessor position: HistoryMessagePosition = 'bottom'
  /** What has come while the user was reading further up. */
  @observable accessor newMessageCount = 0
  /** Where the chat is open. */
  private page: Route | null = null
  /** The user has seen something that is not marked yet. */
  private isMarkDue = false

  constructor(
    private readonly history: History,
    private readonly group: KitGroup | null,
  ) {}

  /** Follows the chat on its page until the answer is called. */
  follow = (page: Route): (() => void) => {
    const look = (isSeen: boolean) => (isSeen ? this.markSeen() : this.markNow())
    const endings = [
      reaction(() => navigator.routes.at(-1) === page, look), // a picture covers the chat as a page does
      reaction(
        () => this.isAtNewest,
        (isSeen) => isSeen || this.markNow(),
      ),
      chat.onMessages({ new: this.take }),
      app.onLifecycle((state) => look(state === 'resumed')),
    ]
    this.page = page
    const { readers } = this.history
    const reader = () => this.position !== 'bottom'
    readers.push(reader)
    return () => {
      for (const end of endings) end()
      readers.splice(readers.indexOf(reader), 1)
      this.page = null
      this.markNow()
    }
  }

  /** The user looks at the chat, wherever it stands. */
  markSeen = () => {
    if (this.isAtNewest) this.markSoon()
  }

  /** The list stands at the newest message. */
  showLatestUnread = () => {
    if (this.position === 'bottom' && this.newMessageCount === 0) return
    this.position = 'bottom'
    this.newMessageCount = 0
    this.markSoon()
  }

  markMessageAsRead = async () => {
    const { conversationID, userID, groupID } = this.history.peer
    const seen = this.newestSeq
    const answer = await (groupID ? chat.markGroupRead(groupID) : chat.markC2CRead(userID))
    if (succeeded(answer)) return
    this.group?.noteRefusal(answer.code)
    const isOutOfReach = answer.code === ChatCode.timeout || answer.code === ChatCode.disconnected
    if (isOutOfReach) markLater(conversationID, { seen, mark: this.markMessageAsRead })
  }

  /** What has not reached the service has no number. */
  private get newestSeq() {
    const newest = this.history.ids.findLast((id) => chatGlobalModel.messages.get(id)?.seq)
    return Number(chatGlobalModel.messages.get(newest ?? '')?.seq)
  }

  private get isAtNewest() {
    return this.position === 'bottom' && !this.history.hasNewer
  }

  private take = (message: Message) => {
    if (conversationIDOf(message) !== this.history.peer.conversationID || !isSaid(message)) return
    if (this.isAtNewest) this.markSoon()
    else this.newMessageCount++
  }

  /** What arrives quickly is marked at once together; nothing is while nobody looks. */
  private markSoon() {
    if (navigator.routes.at(-1) !== this.page || document.hidden) return
    this.isMarkDue = true
    this.markAfterPause()
  }

  /** Who looks away, or leaves the chat, has seen what came until then. */
  private readonly markNow = () => {
    if (this.isMarkDue) void this.markMessageAsRead()
    this.isMarkDue = false
  }

  private readonly markAfterPause = debounce(this.markNow, pauseMs)
}
