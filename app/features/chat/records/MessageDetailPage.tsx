import { KitSearchMsgDetail } from '../../../chat-kit/search/KitSearchMsgDetail'
import { BasePage } from '../../../core/pages/BasePage'
import { useRoute } from '../../../core/pages/NavigatorView'
import type { Conversation } from '../../../platform/chat'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { openConversation } from '../shared/openConversation'

/** Searches the messages of a conversation. A tap on a message opens the chat at its position. */
export function MessageDetailPage({ title = '账号设置' }) {
  const conversation = useRoute().args as Conversation | undefined
  return (
    <BasePage title={title}>
      {conversation ? (
        <KitSearchMsgDetail
          conversation={conversation}
          onTap={(_, message) => void openConversation(conversation, { focusMessage: message, page: '/chat' })}
        />
      ) : (
        <NoDataWidget />
      )}
    </BasePage>
  )
}
