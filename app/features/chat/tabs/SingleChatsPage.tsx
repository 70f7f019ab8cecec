import { observer } from 'mobx-react-lite'
import { KitConversation } from '../../../chat-kit/conversations/KitConversation'
import { pinning } from '../../../chat-kit/conversations/pinning'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { ConversationType, singleConversationID, systemAccount } from '../../../platform/chat'
import { ConversationsHead } from './ConversationsHead'
import { LegalDepartmentController } from './LegalDepartmentController'
import { NoConversations } from './NoConversations'

const systemConversationID = singleConversationID(systemAccount)

/** The people with whom the user chats. */
export const SingleChatsPage = observer(function SingleChatsPage() {
  const { openConversation } = useController(LegalDepartmentController)
  return (
    <BasePage barBackground="white" background="white" top={<ConversationsHead title="私聊" searched="people" />}>
      <KitConversation
        filter={({ type, conversationID }) => type === ConversationType.single && conversationID !== systemConversationID}
        onConversationTap={openConversation}
        slideActions={(conversation) => [pinning(conversation)]}
        empty={<NoConversations />}
      />
    </BasePage>
  )
})
