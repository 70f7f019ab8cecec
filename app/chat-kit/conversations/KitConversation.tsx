import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import type { Conversation, Message } from '../../platform/chat'
import { FixedHeightRows } from '../../ui/lists/FixedHeightRows'
import { PullRefreshWidget } from '../../ui/lists/PullRefreshWidget'
import { Skeleton } from '../../ui/lists/Skeleton'
import { type SwipeAction, SwipeRow } from '../../ui/lists/SwipeRow'
import { TryAgain } from '../../ui/lists/TryAgain'
import { isWide } from '../core/wideLayout'
import { conversations } from '../models/KitConversationViewModel'
import { PulseRefreshHeader } from '../widgets/PulseRefreshHeader'
import { KitConversationItem } from './KitConversationItem'

interface KitConversationProps {
  onConversationTap: (conversation: Conversation) => void
  /** The buttons that appear when a row is swiped aside. */
  slideActions: (conversation: Conversation) => SwipeAction[]
  /** Only conversations for which this returns true are shown. */
  filter?: (conversation: Conversation) => boolean
  empty?: ReactNode
  /** Replaces the default text of the last message. With null, the default is shown. */
  lastMessage?: (message: Message, conversation: Conversation) => ReactNode
  /** Shown below the last row. */
  footer?: ReactNode
  /** The number of open requests to join a group. */
  joinRequestCount?: (conversation: Conversation) => number
}

/** The next page is loaded when fewer rows than this are left to draw. */
const loadAheadRows = 8

/** The list of the user's conversations. Pulling it down reloads it. */
export const KitConversation = observer(function KitConversation({ footer, filter, empty = null, ...rowProps }: KitConversationProps) {
  const shownConversations = conversations.conversationList.filter(
    (conversation) => (conversation.groupID || conversation.userID) && (filter?.(conversation) ?? true),
  )
  return (
    <PullRefreshWidget onRefresh={conversations.refresh} enablePullDown={!isWide} header={(state) => <PulseRefreshHeader state={state} />}>
      {shownConversations.length > 0 ? <Rows shown={shownConversations} {...rowProps} /> : <EmptyList empty={empty} />}
      {footer}
    </PullRefreshWidget>
  )
})

/** Shown while no loaded conversation passes the filter. Loads further pages until one does. */
const EmptyList = observer(function EmptyList({ empty }: { empty: ReactNode }) {
  const { isLoaded, hasFailed, hasMore, loadData, refresh } = conversations
  useEffect(() => {
    if (hasMore && !hasFailed) void loadData()
  })
  if (hasFailed) return <TryAgain onTap={() => void refresh()} />
  if (isLoaded && !hasMore) return empty
  return <Skeleton />
})

type RowProps = Omit<KitConversationProps, 'filter' | 'empty' | 'footer'>

const Rows = observer(function Rows({ shown, ...rowProps }: RowProps & { shown: Conversation[] }) {
  const loadAhead = (drawnCount: number) => {
    if (drawnCount > shown.length - loadAheadRows) void conversations.loadData()
  }
  return (
    <FixedHeightRows rows={shown} rowKey={({ conversationID }) => conversationID} rowHeight={rowHeight} onDrawn={loadAhead}>
      {(conversation) => <Row conversation={conversation} {...rowProps} />}
    </FixedHeightRows>
  )
})
const rowHeight = 72

const Row = observer(function Row(props: RowProps & { conversation: Conversation }) {
  const { conversation, onConversationTap, slideActions, lastMessage, joinRequestCount } = props
  const item = (
    <KitConversationItem
      conversation={conversation}
      onTap={() => onConversationTap(conversation)}
      lastMessage={conversation.lastMessage && lastMessage?.(conversation.lastMessage, conversation)}
      joinRequestCount={joinRequestCount?.(conversation) ?? 0}
    />
  )
  return isWide ? item : <SwipeRow actions={slideActions(conversation)}>{item}</SwipeRow>
})
