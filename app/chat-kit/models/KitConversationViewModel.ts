import { computed, observable, observableShallow, runInAction } from 'mobx'
import { paced } from '../../core/helpers/paced'
import { type Conversation, chat } from '../../platform/chat'
import { account } from '../core/account'
import { accepted, dataOf } from '../core/answers'
import { forgetDraft } from './drafts'
import { chatGlobalModel } from './KitChatGlobalModel'
import { peerOf } from './sending'

const pageSize = 40
const largestPage = 500
/** While much happens the list follows this often. */
const burstMs = 200

/** The account's conversations, followed as they change. */
class KitConversationViewModel {
  @observableShallow accessor known = new Map<string, Conversation>()
  @observable accessor hasMore = false
  /** The first page has come, so that an empty list is one. */
  @observable accessor isLoaded = false
  /** The last page that was asked for did not come. */
  @observable accessor hasFailed = false
  @observable accessor totalUnReadCount = 0
  private readonly changed = new Map<string, Conversation>()
  private nextSeq = '0'
  private run = 0
  private loading: Promise<void> | null = null

  constructor() {
    account.begin((userID) => {
      this.clearData()
      if (userID) void this.refresh()
    })
    chat.onConversations({
      new: this.take,
      changed: this.take,
      syncFinished: () => void this.refresh(),
      totalUnreadChanged: (count) => {
        this.totalUnReadCount = count
      },
    })
  }

  /** Pinned ones first, then those in which something happened last. */
  @computed get conversationList(): Conversation[] {
    return [...this.known.values()].sort((one, other) => other.orderKey - one.orderKey)
  }

  /** The next page. Who asks again meanwhile waits for the same one. */
  loadData = async () => {
    if (!this.hasMore) return
    this.loading ??= this.loadPage()
    await this.loading
  }

  /** Reads again what is shown, as far as that is one page, and exchanges it at once. Answers whether that went well. */
  refresh = async () => {
    const run = this.beginAnew()
    void this.countUnread(run)
    const page = await dataOf(chat.getConversationList('0', this.nextCount))
    if (run !== this.run) return true
    this.hasFailed = !page
    if (!page) return false
    const last = page.nextSeq === '0' ? 0 : (page.list.at(-1)?.orderKey ?? 0)
    const furtherDown = [...this.known.values()].filter(({ orderKey }) => orderKey < last)
    this.known = new Map([...furtherDown, ...page.list].map((conversation) => [conversation.conversationID, conversation]))
    this.endPage(page.nextSeq)
    return true
  }

  pinConversation = async (conversationID: string, on: boolean) => accepted(await chat.pinConversation(conversationID, on))

  deleteConversation = async (conversationID: string) => {
    if (!accepted(await chat.deleteConversation(conversationID))) return false
    for (const held of [this.known, this.changed]) held.delete(conversationID)
    forgetDraft(conversationID)
    return true
  }

  clearHistoryMessage = async (conversation: Conversation) => {
    const peer = peerOf(conversation)
    const isCleared = accepted(await (peer.groupID ? chat.clearGroupHistory(peer.groupID) : chat.clearC2CHistory(peer.userID)))
    if (isCleared) chatGlobalModel.clear(peer)
    return isCleared
  }

  /** As many again as there are already, so that even thousands are read in a few steps. */
  private get nextCount() {
    return Math.min(Math.max(pageSize, this.known.size), largestPage)
  }

  private take = (changed: Conversation[]) => {
    for (const conversation of changed) this.changed.set(conversation.conversationID, conversation)
    this.showChanged()
  }

  private readonly showChanged = paced(() => {
    this.add([...this.changed.values()])
    this.changed.clear()
  }, burstMs)

  /** All at one stroke: whoever follows the whole list goes through it once. */
  private add(conversations: Conversation[]) {
    runInAction(() => {
      for (const conversation of conversations) this.known.set(conversation.conversationID, conversation)
    })
  }

  private async loadPage() {
    const { run } = this
    const page = await dataOf(chat.getConversationList(this.nextSeq, this.nextCount))
    if (run !== this.run) return
    this.loading = null // whoever is drawn anew by what follows may want the next page
    this.hasFailed = !page
    if (!page) return
    this.add(page.list.filter(({ conversationID }) => !this.known.has(conversationID)))
    this.endPage(page.nextSeq)
  }

  private async countUnread(run: number) {
    const total = await dataOf(chat.getTotalUnreadCount())
    if (run === this.run) this.totalUnReadCount = total ?? this.totalUnReadCount
  }

  /** A page that is still on its way comes too late. */
  private beginAnew() {
    this.loading = null
    return ++this.run
  }

  private endPage(nextSeq: string) {
    this.nextSeq = nextSeq
    this.hasMore = nextSeq !== '0'
    this.isLoaded = true
  }

  private clearData = () => {
    this.beginAnew()
    this.changed.clear()
    this.known.clear()
    this.hasMore = this.isLoaded = this.hasFailed = false
    this.totalUnReadCount = 0
  }
}
export const conversations = new KitConversationViewModel()
