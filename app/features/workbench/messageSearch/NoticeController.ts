import { observable } from 'mobx'
import { BaseController } from '../../../core/BaseController'
import { BaseResponse } from '../../../core/BaseResponse'
import { pushNamed } from '../../../core/navigator'
import { PagedList } from '../../../core/PagedList'
import { type Conversation, chat, type Message } from '../../../platform/chat'

interface Found {
  count: number
  messages: Message[]
}

/** Searches the messages of one conversation while the user types. */
export class NoticeController extends BaseController<Conversation> {
  @observable accessor keyword = ''

  readonly messages = new PagedList<Message, Found>(
    30,
    async ({ pageNum, pageSize }) => {
      const { conversationID } = this.args
      const search = { conversationID, keywords: [this.keyword.trim()], pageIndex: pageNum - 1, pageSize }
      const { code, data } = await chat.searchLocalMessages(search)
      return new BaseResponse<Found>({ code: code === 0 ? 200 : code, result: data })
    },
    { rows: ({ messages }) => messages, hasMore: ({ count }, loaded) => loaded < count },
  )

  search = (text: string) => {
    this.keyword = text
    if (text.trim()) void this.messages.reload()
    else this.messages.clear()
  }

  /** Opens the chat at the message, also over a chat that is open already. */
  openChat = (focusMessage: Message) =>
    void pushNamed('/chat', { args: { selectedConversation: this.args, focusMessage }, preventDuplicates: false })
}
