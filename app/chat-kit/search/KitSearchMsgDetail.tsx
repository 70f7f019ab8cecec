import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Virtualizer } from 'virtua'
import { navigator } from '../../core/pages/navigator'
import type { Conversation, Message } from '../../platform/chat'
import { ResultsWhileTyping } from '../../ui/lists/ResultsWhileTyping'
import { isWide } from '../core/wideLayout'
import { Avatar } from '../widgets/Avatar'
import { KitSearchInput } from './KitSearchInput'
import { KitSearchItem } from './KitSearchItem'
import styles from './KitSearchMsgDetail.module.css'
import { KitSearchShowAll } from './KitSearchShowAll'
import { KitSearchViewModel } from './KitSearchViewModel'

interface KitSearchMsgDetailProps {
  conversation: Conversation
  /** Shown while nothing is typed. */
  initMessageList?: Message[]
  onTap: (conversation: Conversation, message: Message) => void
}

/** Searches the messages of a conversation. */
export const KitSearchMsgDetail = observer(function KitSearchMsgDetail({
  conversation,
  initMessageList = [],
  onTap,
}: KitSearchMsgDetailProps) {
  const [model] = useState(() => new KitSearchViewModel(conversation.conversationID))
  const { keyword, messages, results, isTyping } = model
  const shownMessages = keyword ? messages : initMessageList
  const hasSearched = keyword !== '' && !isTyping
  return (
    <div className={styles.whole} data-wide={isWide || undefined}>
      {isWide && (
        <div className={styles.conversation}>
          <Avatar faceUrl={conversation.faceUrl} type={conversation.type} size={30} />
          <span className={styles.name}>{conversation.showName || conversation.userID}</span>
        </div>
      )}
      <search className={styles.bar}>
        <KitSearchInput autoFocus onChange={model.setKeyword} />
        {!isWide && (
          <button type="button" className={styles.cancel} onClick={() => navigator.back()}>
            取消
          </button>
        )}
      </search>
      <ResultsWhileTyping className={styles.rows} key={keyword ? 'found' : 'given'}>
        <Virtualizer data={shownMessages} bufferSize={400}>
          {(message) => (
            <KitSearchItem key={message.msgID} message={message} keyword={keyword} onTap={() => onTap(conversation, message)} />
          )}
        </Virtualizer>
        {hasSearched && <KitSearchShowAll results={results} isEmpty={!shownMessages.length} />}
      </ResultsWhileTyping>
    </div>
  )
})
