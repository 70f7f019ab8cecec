import { observable } from 'mobx'
import { showPictures } from '../../../chat-kit/chat/messages/image/showPictures'
import { chatGlobalModel } from '../../../chat-kit/models/KitChatGlobalModel'
import { KitChatSeparateViewModel } from '../../../chat-kit/models/KitChatSeparateViewModel'
import { BaseController } from '../../../core/BaseController'
import { navigator } from '../../../core/navigator'
import { type Conversation, ConversationType, chat, type Message, MessageStatus, type User } from '../../../platform/chat'
import { writeJson } from '../../../records/json'
import { SingleChatUserEntity } from '../../../records/user'
import { showSingChatDialog } from '../../../ui/dialogs/showSingChatDialog'
import { openPrivateChat } from '../openConversation'
import { latestCustomData } from './customData'
import { pushExtension } from './pushExtension'

export interface ChatArguments {
  selectedConversation: Conversation
  /** The chat opens where this message stands. */
  focusMessage?: Message
}

/** What has just come is marked as read at once, and once more when the rest of it will have come. */
const readMarksMs = [300, 10_000]

/** What every chat page of the app stands on. Each page that is opened has its own chat, which ends with it. */
export class AppChatController<Args extends ChatArguments = ChatArguments> extends BaseController<Args> {
  readonly conversation = this.args.selectedConversation
  /** What the user's messages to this chat carry along; null until the back end has told it. */
  @observable accessor customData: string | null = null
  readonly model = new KitChatSeparateViewModel(
    this.conversation,
    {
      lineHeight: 1.4,
      showGroupReadReceipt: false,
      pushExtension,
      customData: () => this.customData ?? latestCustomData.get(),
    },
    this.args.focusMessage,
  )
  private readMarks: ReturnType<typeof setTimeout>[] = []

  override onInit() {
    this.markRead()
    this.untilClosed(chat.onMessages({ new: this.markReadSoon }))
    this.untilClosed(() => this.readMarks.forEach(clearTimeout))
  }

  get isSingle() {
    return this.conversation.type === ConversationType.single
  }

  /** Something may have been opened over the page, or the page left, while an answer was on its way. */
  get isOnTop() {
    return navigator.routes.at(-1) === this.route
  }

  /** An answer that comes later may be meant for an account that has ended. */
  protected get isClosed() {
    return !navigator.routes.includes(this.route)
  }

  setCustomData(data: object) {
    this.customData = writeJson(data)
    latestCustomData.set(this.customData)
  }

  /** The pictures of this chat, beginning with the one that was tapped. */
  showPictures = (msgID: string) => {
    const messages = this.model.history.ids.flatMap((id) => chatGlobalModel.messages.get(id) ?? [])
    showPictures(
      messages.filter((message) => message.status === MessageStatus.sent || message.msgID === msgID),
      msgID,
    )
  }

  /** Asks whether to begin a private chat with a member of the group, and opens it. `first` is done before. */
  async offerPrivateChat(user: User, first = () => {}) {
    const params = { userId: user.userID }
    const { result } = await this.getRequest(SingleChatUserEntity, '/appapi/private/chat/getPrivateChatMessage', { params })
    if (!result || !this.isOnTop) return
    if (!(await showSingChatDialog({ ...result, nickName: user.nickName }))) return
    first()
    void openPrivateChat(user)
  }

  private markReadSoon = () => {
    this.readMarks.forEach(clearTimeout)
    this.readMarks = readMarksMs.map((ms) => setTimeout(this.markRead, ms))
  }

  private markRead = () => {
    if (!document.hidden) void this.model.markMessageAsRead()
  }
}
