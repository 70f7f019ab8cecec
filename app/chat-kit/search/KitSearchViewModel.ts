import { computed, observable } from 'mobx'
import { debounce } from '../../core/helpers/debounce'
import { PagedList } from '../../core/lists/PagedList'
import { chat, holdsOneOf, type Message } from '../../platform/chat'
import { pageFrom } from '../core/answers'

const typingMs = 100

type Found = NonNullable<Awaited<ReturnType<typeof chat.searchLocalMessages>>['data']>

/** Looks for a word in the messages of one conversation, while it is being typed. */
export class KitSearchViewModel {
  @observable accessor keyword = ''
  /** The present word is not looked for yet. */
  @observable accessor isTyping = false

  readonly found = new PagedList<Message, Found>(
    30,
    ({ pageNum, pageSize }) => {
      const { conversationID, keyword } = this
      return pageFrom(chat.searchLocalMessages({ conversationID, keywords: [keyword], pageIndex: pageNum - 1, pageSize }))
    },
    { rows: ({ messages }) => messages, hasMore: ({ count }, loaded) => loaded < count },
  )

  constructor(private readonly conversationID: string) {}

  /**
   * Until the answer to the present word is there, those of the last one that hold it too. Each stands once, though new
   * messages shift the pages.
   */
  @computed get messages(): Message[] {
    const fitting = this.found.rows.filter((message) => holdsOneOf(message, [this.keyword]))
    return [...new Map(fitting.map((message) => [message.msgID, message])).values()]
  }

  setKeyword = (keyword: string) => {
    if (keyword === this.keyword) return
    this.keyword = keyword
    this.isTyping = keyword !== ''
    if (keyword) this.searchSoon()
    else this.found.clear()
  }

  private searchSoon = debounce(() => {
    if (!this.isTyping) return
    this.isTyping = false
    void this.found.reload()
  }, typingMs)
}
