import { KitConversation } from '../../../chat-kit/conversations/KitConversation'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { ConversationType, singleConversationID, systemAccount } from '../../../platform/chat'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { ShopChatListController } from './ShopChatListController'

const systemConversationID = singleConversationID(systemAccount)

/** The chats with the shop's customers. */
export function ShopChatListPage() {
  const { openConversation } = useController(ShopChatListController)
  return (
    <BasePage title="聊天列表" background="var(--surface)">
      <KitConversation
        filter={({ type, conversationID }) => type === ConversationType.single && conversationID !== systemConversationID}
        onConversationTap={openConversation}
        slideActions={() => []}
        empty={<NoDataWidget text="暂无会话" />}
      />
    </BasePage>
  )
}
