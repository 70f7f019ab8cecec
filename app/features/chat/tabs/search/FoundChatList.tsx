import type { PagedList } from '../../../../core/lists/PagedList'
import type { ConversationType } from '../../../../platform/chat'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { FoundChatRow } from './FoundChatRow'

interface FoundChat {
  toAccountId: string | null
  avatar: string | null
  msgCount: number | null
}

interface FoundChatListProps<Chat extends FoundChat> {
  list: PagedList<Chat, any>
  type: ConversationType
  nameOf: (chat: Chat) => string | null
  onOpen: (chat: Chat) => void
}

/** Chats with messages that match the search. */
export const FoundChatList = <Chat extends FoundChat>({ list, type, nameOf, onOpen }: FoundChatListProps<Chat>) => (
  <RefreshableList
    list={list}
    rowKey={({ toAccountId }) => toAccountId ?? ''}
    row={(chat) => <FoundChatRow type={type} avatar={chat.avatar} name={nameOf(chat)} count={chat.msgCount} onTap={() => onOpen(chat)} />}
    enablePullDown={false}
  />
)
