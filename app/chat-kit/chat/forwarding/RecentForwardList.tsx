import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import type { Conversation } from '../../../platform/chat'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { ResultsWhileTyping } from '../../../ui/lists/ResultsWhileTyping'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { useStableRowOrder } from '../../../ui/lists/useStableRowOrder'
import { isWide } from '../../core/wideLayout'
import { conversations } from '../../models/KitConversationViewModel'
import { KitSearchInput } from '../../search/KitSearchInput'
import { Avatar } from '../../widgets/Avatar'
import styles from './RecentForwardList.module.css'

interface RecentForwardListProps {
  /** Whether each row has a checkbox. Otherwise, a tap on a row chooses it. */
  multiChoice: boolean
  chosen: Conversation[]
  onChanged: (chosen: Conversation[]) => void
}

/** Distance to the end of the list at which the next page is requested. */
const loadAheadPx = 800

/** The user's conversations to choose from, with a search by name. */
export const RecentForwardList = observer(function RecentForwardList({ multiChoice, chosen, onChanged }: RecentForwardListProps) {
  const [keyword, setKeyword] = useState('')
  const list = useRef<VirtualizerHandle>(null)
  const { conversationList, hasMore, hasFailed, loadData, refresh } = conversations
  const rows = useStableRowOrder(conversationList, ({ conversationID }) => conversationID)
  const matchingRows = rows.filter(
    ({ userID, groupID, showName }) => (userID || groupID) && showName.toLowerCase().includes(keyword.toLowerCase()),
  )
  // A match may be on any page, so all pages are loaded.
  useEffect(() => {
    if ((keyword || !matchingRows.length) && hasMore && !hasFailed) void loadData()
  })

  const loadAhead = () => {
    const { scrollOffset, viewportSize, scrollSize } = list.current!
    if (scrollOffset + viewportSize > scrollSize - loadAheadPx) void loadData()
  }
  const toggle = (conversation: Conversation) => {
    const remaining = chosen.filter(({ conversationID }) => conversationID !== conversation.conversationID)
    onChanged(remaining.length < chosen.length ? remaining : [...chosen, conversation])
  }

  return (
    <div className={styles.whole} data-wide={isWide || undefined} data-dangerous={!multiChoice || undefined}>
      <div className={styles.search}>
        <KitSearchInput
          onChange={(text) => {
            setKeyword(text)
            list.current?.scrollTo(0)
          }}
        />
      </div>
      {!isWide && <h2 className={styles.header}>最近联系人</h2>}
      <ResultsWhileTyping className={styles.rows}>
        <Virtualizer ref={list} data={matchingRows} bufferSize={400} onScroll={loadAhead}>
          {(conversation) => {
            const { conversationID, faceUrl, type, showName } = conversation
            const content = (
              <>
                <Avatar faceUrl={faceUrl} type={type} size={isWide ? 30 : 40} />
                <span className={styles.name}>{showName}</span>
              </>
            )
            return multiChoice ? (
              <div key={conversationID} className={styles.row}>
                <CheckBox checked={chosen.some((other) => other.conversationID === conversationID)} onChange={() => toggle(conversation)}>
                  {content}
                </CheckBox>
              </div>
            ) : (
              <button key={conversationID} type="button" className={styles.row} onClick={() => onChanged([conversation])}>
                {content}
              </button>
            )
          }}
        </Virtualizer>
        {hasFailed ? <TryAgain onTap={refresh} /> : !matchingRows.length && (hasMore ? <Skeleton /> : <NoDataWidget text="暂无会话" />)}
      </ResultsWhileTyping>
    </div>
  )
})
