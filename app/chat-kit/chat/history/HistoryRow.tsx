import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { getTimeForMessage } from '../../core/timeTexts'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { useChat } from '../ChatContext'
import { MessageBoundary } from '../messages/MessageBoundary'
import { MessageRow } from '../messages/MessageRow'
import styles from './HistoryList.module.css'
import { useSight } from './useSight'

/** After so many seconds of silence the time is told. */
const silence = 300

interface HistoryRowProps {
  msgID: string
  previousID: string | undefined
}

/** A message, and what stands between it and the one before: the time, where the unread ones begin. */
export const HistoryRow = observer(function HistoryRow({ msgID, previousID }: HistoryRowProps) {
  const { jumps } = useChat().model
  const message = chatGlobalModel.messages.get(msgID)
  const previous = chatGlobalModel.messages.get(previousID ?? '')
  const row = useRef<HTMLDivElement>(null)
  useSight(row, message !== undefined && jumps.leadsTo(message.seq), () => jumps.noteSeen(message!.seq))
  if (!message) return null
  return (
    <div ref={row} className={styles.row} data-lit={jumps.jumpMsgID === msgID || undefined}>
      {previous && previous.msgID === jumps.lastReadID && <p className={styles.unread}>以下为未读消息</p>}
      {!(previous && message.timestamp - previous.timestamp <= silence) && (
        <p className={styles.time}>{getTimeForMessage(message.timestamp)}</p>
      )}
      <MessageBoundary message={message}>
        <MessageRow message={message} />
      </MessageBoundary>
    </div>
  )
})
