import { observer } from 'mobx-react-lite'
import { createPinAction } from '../../../chat-kit/conversations/createPinAction'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { ConversationType, singleConversationID, systemAccount } from '../../../platform/chat'
import { Conversations } from './Conversations'
import { ConversationsHead } from './ConversationsHead'
import { LegalDepartmentController } from './LegalDepartmentController'

const systemConversationID = singleConversationID(systemAccount)

/** The people with whom the user chats. */
export const SingleChatsPage = observer(function SingleChatsPage() {
  const { openConversation } = useController(LegalDepartmentController)
  return (
    <BasePage barBackground="white" background="white" top={<ConversationsHead title="私聊" searched="people" />}>
      <Conversations
        filter={({ type, conversationID }) => type === ConversationType.single && conversationID !== systemConversationID}
        onConversationTap={openConversation}
        slideActions={(conversation) => [createPinAction(conversation)]}
      />
    </BasePage>
  )
})
