import { observer } from 'mobx-react-lite'
import { getTimeForMessage } from '../../core/timeTexts'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { useChat } from '../ChatContext'
import { MessageRow } from '../messages/MessageRow'
import styles from './HistoryList.module.css'

/** After so many seconds of silence the time is told. */
const silence = 300

interface HistoryRowProps {
  msgID: string
  previousID: string | undefined
}

/** A message, and what stands between it and the one before: the time, where the unread ones begin. */
export const HistoryRow = observer(function HistoryRow({ msgID, previousID }: HistoryRowProps) {
  const { model } = useChat()
  const message = chatGlobalModel.messages.get(msgID)
  const previous = chatGlobalModel.messages.get(previousID ?? '')
  if (!message) return null
  return (
    <div className={styles.row} data-lit={model.jumpMsgID === msgID || undefined}>
      {previous && previous.msgID === model.lastReadID && <p className={styles.unread}>以下为未读消息</p>}
      {!(previous && message.timestamp - previous.timestamp <= silence) && (
        <p className={styles.time}>{getTimeForMessage(message.timestamp)}</p>
      )}
      <MessageRow message={message} />
    </div>
  )
})
