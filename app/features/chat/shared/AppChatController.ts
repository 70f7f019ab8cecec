import { observable } from 'mobx'
import { KitChatSeparateViewModel } from '../../../chat-kit/models/KitChatSeparateViewModel'
import { BaseController } from '../../../core/BaseController'
import { navigator } from '../../../core/navigator'
import { type Conversation, ConversationType, type Message, type User } from '../../../platform/chat'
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

  /** Asks whether to begin a private chat with a member of the group, and opens it. `first` is done before. */
  async offerPrivateChat(user: User, first = () => {}) {
    const params = { userId: user.userID }
    const { result } = await this.getRequest(SingleChatUserEntity, '/appapi/private/chat/getPrivateChatMessage', { params })
    if (!result || !this.isOnTop) return
    if (!(await showSingChatDialog({ ...result, nickName: user.nickName }))) return
    first()
    void openPrivateChat(user)
  }
}
