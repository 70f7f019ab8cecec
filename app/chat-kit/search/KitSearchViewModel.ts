import { computed, observable } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { PagedList } from '../../core/lists/PagedList'
import { chat, containsKeyword, type Message } from '../../platform/chat'
import { toPageResponse } from '../core/responses'

const searchDelayMs = 100

type SearchResult = NonNullable<Awaited<ReturnType<typeof chat.searchLocalMessages>>['data']>

/** Searches the messages of a conversation while the user types. */
export class KitSearchViewModel {
  @observable accessor keyword = ''
  /** Whether the search for the current keyword has not started yet. */
  @observable accessor isTyping = false

  readonly results = new PagedList<Message, SearchResult>(
    30,
    ({ pageNum, pageSize }) => {
      const { conversationID, keyword } = this
      return toPageResponse(chat.searchLocalMessages({ conversationID, keywords: [keyword], pageIndex: pageNum - 1, pageSize }))
    },
    { getRows: ({ messages }) => messages, hasMore: ({ count }, loaded) => loaded < count },
  )

  constructor(private readonly conversationID: string) {}

  /**
   * The found messages that contain the current keyword. Until the response for this keyword arrives, they are results of the
   * previous search. Without duplicates, which occur when new messages shift the pages.
   */
  @computed get messages(): Message[] {
    const matchingMessages = this.results.rows.filter((message) => containsKeyword(message, [this.keyword]))
    return [...new Map(matchingMessages.map((message) => [message.msgID, message])).values()]
  }

  setKeyword = (keyword: string) => {
    if (keyword === this.keyword) return
    this.keyword = keyword
    this.isTyping = keyword !== ''
    if (keyword) this.searchSoon()
    else this.results.clear()
  }

  private searchSoon = debounce(() => {
    if (!this.isTyping) return
    this.isTyping = false
    void this.results.reload()
  }, searchDelayMs)
}
