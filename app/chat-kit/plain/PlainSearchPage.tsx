import { BasePage } from '../../core/pages/BasePage'
import { useRoute } from '../../core/pages/NavigatorView'
import { pushNamed } from '../../core/pages/navigator'
import { KitSearchMsgDetail } from '../search/KitSearchMsgDetail'
import { conversationOf, type PlainChatArguments } from './plainChat'

/** For development: the search in the messages of a conversation. */
export function PlainSearchPage() {
  const { args } = useRoute<PlainChatArguments>()
  return (
    <BasePage title="聊天记录">
      <KitSearchMsgDetail
        conversation={conversationOf(args)}
        onTap={(conversation, focusMessage) =>
          void pushNamed('/plainChat', { args: { conversation, focusMessage }, preventDuplicates: false })
        }
      />
    </BasePage>
  )
}
