import { untracked } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { isPageVisible } from '../../../core/pages/isPageVisible'
import { useRoute } from '../../../core/pages/NavigatorView'
import { getTimeForMessage } from '../../core/timeTexts'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { type ChatContextValue, useChat } from '../ChatContext'
import { isMessageVisible } from '../messages/isMessageVisible'
import { MessageBoundary } from '../messages/MessageBoundary'
import { MessageRow } from '../messages/MessageRow'
import { groupReceipts } from '../receipts/GroupReceipts'
import styles from './HistoryList.module.css'
import { useOnVisible } from './useOnVisible'

/** The time is shown between two messages that are further apart than this. */
const maxPauseSeconds = 300

export interface HistoryRowProps {
  msgID: string
  previousID: string | undefined
}

/** A message, with the time and the divider for unread messages above it if needed. */
export const HistoryRow = observer(function HistoryRow({ msgID, previousID }: HistoryRowProps) {
  const chat = useChat()
  const route = useRoute()
  const { jumps } = chat.model
  const message = chatGlobalModel.messages.get(msgID)
  const previous = chatGlobalModel.messages.get(previousID ?? '')
  const row = useRef<HTMLDivElement>(null)
  useOnVisible(row, message !== undefined && jumps.needsVisibleReport(message.seq), () => jumps.reportVisible(message!.seq))
  const isReceiptDue = message !== undefined && groupReceipts.needsReceipt(message) && isPageVisible(route)
  useOnVisible(row, isReceiptDue, () => groupReceipts.sendReceipt(message!))
  if (!message) return null
  const previousVisible = previous && isMessageVisible(previous, chat.host) ? previous : findPreviousVisible(msgID, chat)
  const isAfterPause = !(previousVisible && message.timestamp - previousVisible.timestamp <= maxPauseSeconds)
  return (
    <div ref={row} className={styles.row} data-lit={jumps.jumpMsgID === msgID || undefined} data-leaving={message.leaving}>
      {previous && previous.msgID === jumps.lastReadID && <p className={styles.unread}>以下为未读消息</p>}
      {isAfterPause && isMessageVisible(message, chat.host) && <p className={styles.time}>{getTimeForMessage(message.timestamp)}</p>}
      <MessageBoundary message={message}>
        <MessageRow message={message} />
      </MessageBoundary>
      {message.leaving && <p className={styles.leaving}>{message.leaving === 'revoke' ? '正在撤回' : '正在删除'}</p>}
    </div>
  )
})

/** Finds the last message before `msgID` that is drawn. */
const findPreviousVisible = (msgID: string, { model, host }: ChatContextValue) =>
  untracked(() => {
    const { ids } = model.history
    for (let index = ids.lastIndexOf(msgID) - 1; index >= 0; index--) {
      const message = chatGlobalModel.messages.get(ids[index]!)
      if (message && isMessageVisible(message, host)) return message
    }
  })
