import { computed, observable, observableShallow, runInAction } from 'mobx'
import { throttle } from '../../core/helpers/throttle'
import { type Conversation, chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf, succeededOrShowError } from '../core/responses'
import { deleteDraft } from './drafts'
import { chatGlobalModel } from './KitChatGlobalModel'
import { peerOf } from './sending'

const pageSize = 40
const maxPageSize = 500
/** Shortest time between two updates of the list while many events arrive. */
const updateIntervalMs = 200

/** The conversations of the account, kept up to date by events. */
class KitConversationViewModel {
  @observableShallow accessor byID = new Map<string, Conversation>()
  @observable accessor hasMore = false
  /** True once a first page was loaded. An empty list then means that there are no conversations. */
  @observable accessor isLoaded = false
  /** Whether the last request for a page failed. */
  @observable accessor hasFailed = false
  @observable accessor totalUnReadCount = 0
  private readonly changedConversations = new Map<string, Conversation>()
  private nextSeq = '0'
  private run = 0
  private loading: Promise<void> | null = null

  constructor() {
    account.onChange((userID) => {
      this.clearData()
      if (userID) void this.refresh()
    })
    chat.onConversations({
      new: this.receiveChanges,
      changed: this.receiveChanges,
      syncFinished: () => void this.refresh(),
      totalUnreadChanged: (count) => {
        this.totalUnReadCount = count
      },
    })
  }

  /** Pinned conversations first, then by last activity. */
  @computed get conversationList(): Conversation[] {
    return [...this.byID.values()].sort((a, b) => b.orderKey - a.orderKey)
  }

  /** Loads the next page. Calls during a request wait for the same page. */
  loadData = async () => {
    if (!this.hasMore) return
    this.loading ??= this.loadPage()
    await this.loading
  }

  /** Reloads the loaded conversations in one request, at most the first `maxPageSize`. Resolves to false on failure. */
  refresh = async () => {
    const run = this.startRun()
    void this.countUnread(run)
    const page = await dataOf(chat.getConversationList('0', this.nextCount))
    if (run !== this.run) return true
    this.hasFailed = !page
    if (!page) return false
    const lastOrderKey = page.nextSeq === '0' ? 0 : (page.list.at(-1)?.orderKey ?? 0)
    const laterConversations = [...this.byID.values()].filter(({ orderKey }) => orderKey < lastOrderKey)
    this.byID = new Map([...laterConversations, ...page.list].map((conversation) => [conversation.conversationID, conversation]))
    this.finishPage(page.nextSeq)
    return true
  }

  pinConversation = async (conversationID: string, isPinned: boolean) =>
    succeededOrShowError(await chat.pinConversation(conversationID, isPinned))

  deleteConversation = async (conversationID: string) => {
    if (!succeededOrShowError(await chat.deleteConversation(conversationID))) return false
    for (const conversationMap of [this.byID, this.changedConversations]) conversationMap.delete(conversationID)
    deleteDraft(conversationID)
    return true
  }

  clearHistoryMessage = async (conversation: Conversation) => {
    const peer = peerOf(conversation)
    const isCleared = succeededOrShowError(await (peer.groupID ? chat.clearGroupHistory(peer.groupID) : chat.clearC2CHistory(peer.userID)))
    if (isCleared) chatGlobalModel.clear(peer)
    return isCleared
  }

  /** Each page doubles the list, up to `maxPageSize`, so that even thousands of conversations need only a few requests. */
  private get nextCount() {
    return Math.min(Math.max(pageSize, this.byID.size), maxPageSize)
  }

  private receiveChanges = (conversations: Conversation[]) => {
    for (const conversation of conversations) this.changedConversations.set(conversation.conversationID, conversation)
    this.showChanged()
  }

  private readonly showChanged = throttle(() => {
    this.add([...this.changedConversations.values()])
    this.changedConversations.clear()
  }, updateIntervalMs)

  /** Adds all in one action, so that observers of the whole list run only once. */
  private add(conversations: Conversation[]) {
    runInAction(() => {
      for (const conversation of conversations) this.byID.set(conversation.conversationID, conversation)
    })
  }

  private async loadPage() {
    const { run } = this
    const page = await dataOf(chat.getConversationList(this.nextSeq, this.nextCount))
    if (run !== this.run) return
    this.loading = null // reset first, because observers of the changes below may request the next page
    this.hasFailed = !page
    if (!page) return
    this.add(page.list.filter(({ conversationID }) => !this.byID.has(conversationID)))
    this.finishPage(page.nextSeq)
  }

  private async countUnread(run: number) {
    const total = await dataOf(chat.getTotalUnreadCount())
    if (run === this.run) this.totalUnReadCount = total ?? this.totalUnReadCount
  }

  /** Called when the list is reloaded or cleared. Responses to earlier requests are then ignored, because `run` has changed. */
  private startRun() {
    this.loading = null
    return ++this.run
  }

  private finishPage(nextSeq: string) {
    this.nextSeq = nextSeq
    this.hasMore = nextSeq !== '0'
    this.isLoaded = true
  }

  private clearData = () => {
    this.startRun()
    this.changedConversations.clear()
    this.byID.clear()
    this.hasMore = this.isLoaded = this.hasFailed = false
    this.totalUnReadCount = 0
  }
}
export const conversations = new KitConversationViewModel()
