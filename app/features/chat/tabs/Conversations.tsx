import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { KitConversation } from '../../../chat-kit/conversations/KitConversation'
import { StorageManager } from '../../../core/account/StorageManager'
import { CommonRequest } from '../../../core/requests/CommonRequest'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { NoConversations } from './NoConversations'

/** The conversations of a chat tab. Users without an account in the chat service see why there are none, and can try again. */
export const Conversations = observer(function Conversations(conversations: ComponentProps<typeof KitConversation>) {
  if (StorageManager.userLoginEntity?.imUserSig) return <KitConversation empty={<NoConversations />} {...conversations} />
  return <NoDataWidget text="尚未开通聊天账号，点击重试" onTap={CommonRequest.getImNewToken} />
})
