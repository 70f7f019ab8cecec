import { computed, observable, observableShallow } from 'mobx'
import { paced } from '../../core/paced'
import { type Conversation, chat } from '../../platform/chat'
import { account } from '../core/account'
import { dataOf, succeeded } from '../core/answers'
import { chatGlobalModel } from './KitChatGlobalModel'
import { peerOf } from './sending'

const pageSize = 40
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
  private readonly changed: Conversation[] = []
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
  loadData = () => {
    this.loading ??= this.loadPage().finally(() => {
      this.loading = null
    })
    return this.loading
  }

  /** Reads again what is shown, and exchanges it at once. Answers whether that went well. */
  refresh = async () => {
    const run = ++this.run
    const [page, total] = await Promise.all([
      dataOf(chat.getConversationList('0', Math.max(pageSize, this.known.size))),
      dataOf(chat.getTotalUnreadCount()),
    ])
    if (run !== this.run) return true
    this.hasFailed = !page
    this.totalUnReadCount = total ?? this.totalUnReadCount
    if (!page) return false
    this.known = new Map(page.list.map((conversation) => [conversation.conversationID, conversation]))
    this.endPage(page.nextSeq)
    return true
  }

  pinConversation = async (conversationID: string, on: boolean) => succeeded(await chat.pinConversation(conversationID, on))

  deleteConversation = async (conversationID: string) => {
    const isDeleted = succeeded(await chat.deleteConversation(conversationID))
    if (isDeleted) this.known.delete(conversationID)
    return isDeleted
  }

  clearHistoryMessage = async (conversation: Conversation) => {
    const peer = peerOf(conversation)
    const isCleared = succeeded(await (peer.groupID ? chat.clearGroupHistory(peer.groupID) : chat.clearC2CHistory(peer.userID)))
    if (isCleared) chatGlobalModel.historyOf(peer).clear()
    return isCleared
  }

  setConversationDraft = async (conversationID: string, text: string) => succeeded(await chat.setConversationDraft(conversationID, text))

  private take = (changed: Conversation[]) => {
    this.changed.push(...changed)
    this.showChanged()
  }

  private readonly showChanged = paced(() => {
    for (const conversation of this.changed.splice(0)) this.known.set(conversation.conversationID, conversation)
  }, burstMs)

  private async loadPage() {
    const { run } = this
    if (!this.hasMore) return
    const page = await dataOf(chat.getConversationList(this.nextSeq, pageSize))
    if (run !== this.run) return
    this.hasFailed = !page
    if (!page) return
    for (const conversation of page.list)
      if (!this.known.has(conversation.conversationID)) this.known.set(conversation.conversationID, conversation)
    this.endPage(page.nextSeq)
  }

  private endPage(nextSeq: string) {
    this.nextSeq = nextSeq
    this.hasMore = nextSeq !== '0'
    this.isLoaded = true
  }

  private clearData = () => {
    this.run++
    this.changed.length = 0
    this.known.clear()
    this.hasMore = this.isLoaded = this.hasFailed = false
    this.totalUnReadCount = 0
  }
}
export const conversations = new KitConversationViewModel()
