import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import type { Conversation } from '../../../platform/chat'
import { CloudImTools } from '../../../services/chat/CloudImTools'
import { reportUnread } from '../../../services/chat/reportUnread'

/** For employees of the shop's customer service. */
export class ShopChatListController extends BaseController {
  override onInit() {
    void CloudImTools.initIm()
  }

  openConversation = (selectedConversation: Conversation) => {
    void reportUnread(selectedConversation)
    void pushNamed('/chat', { args: { selectedConversation, isMallIm: true }, preventDuplicates: false })
  }
}
