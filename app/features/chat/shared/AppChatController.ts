import { KitChatSeparateViewModel } from '../../../chat-kit/models/KitChatSeparateViewModel'
import { BaseController, quietly } from '../../../core/BaseController'
import { type Conversation, ConversationType, chat, type Message, type User } from '../../../platform/chat'
import { CustomDataEntity } from '../../../records/chats'
import { SingleChatUserEntity } from '../../../records/user'
import { customData } from './customData'
import { openPrivateChat } from './openConversation'
import { pushExtension } from './pushExtension'
import { showSingChatDialog } from './showSingChatDialog'

export interface ChatArguments {
  selectedConversation: Conversation
  /** The chat opens at this message. */
  focusMessage?: Message
}

/** Base class of the controllers of chat pages. Each open page has its own chat model. */
export class AppChatController<Args extends ChatArguments = ChatArguments> extends BaseController<Args> {
  readonly conversation = this.args.selectedConversation
  /** Empty for a chat between two people. */
  readonly groupID = this.conversation.groupID ?? ''
  readonly model = new KitChatSeparateViewModel(
    this.conversation,
    {
      lineHeight: 1.4,
      showGroupReadReceipt: false,
      pushExtension,
      customData: customData.for,
    },
    this.args.focusMessage,
  )

  get isSingle() {
    return this.conversation.type === ConversationType.single
  }

  /**
   * Loads the custom data that is sent with the user's messages. Repeats this on each connection, because the chat may have been
   * opened offline.
   */
  protected keepCustomDataLoaded() {
    const load = async () => {
      const { result } = await this.getRequest(CustomDataEntity, '/appapi/appUser/getCustomData', quietly)
      if (result && !this.isClosed) customData.setOfUser(result)
    }
    void load()
    this.addCleanup(chat.onSession({ connected: load }))
  }

  /** Opens a private chat with a member of the group after confirmation. Calls `beforeOpening` before it opens. */
  async offerPrivateChat(user: User, beforeOpening = () => {}) {
    const params = { userId: user.userID }
    const { result } = await this.getRequest(SingleChatUserEntity, '/appapi/private/chat/getPrivateChatMessage', { params })
    if (!result || !this.isOnTop) return
    if (!(await showSingChatDialog({ ...result, nickName: user.nickName }))) return
    beforeOpening()
    void openPrivateChat(user)
  }
}
