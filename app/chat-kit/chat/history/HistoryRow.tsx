import { untracked } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { isSeen } from '../../../core/pages/isSeen'
import { useRoute } from '../../../core/pages/NavigatorView'
import { getTimeForMessage } from '../../core/timeTexts'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { type Chat, useChat } from '../ChatContext'
import { MessageBoundary } from '../messages/MessageBoundary'
import { MessageRow } from '../messages/MessageRow'
import { takesRoom } from '../messages/takesRoom'
import { groupReceipts } from '../receipts/GroupReceipts'
import styles from './HistoryList.module.css'
import { useSight } from './useSight'

/** After so many seconds of silence the time is told. */
const silence = 300

export interface HistoryRowProps {
  msgID: string
  previousID: string | undefined
}

/** A message, and what stands between it and the one before: the time, where the unread ones begin. */
export const HistoryRow = observer(function HistoryRow({ msgID, previousID }: HistoryRowProps) {
  const chat = useChat()
  const route = useRoute()
  const { jumps } = chat.model
  const message = chatGlobalModel.messages.get(msgID)
  const previous = chatGlobalModel.messages.get(previousID ?? '')
  const row = useRef<HTMLDivElement>(null)
  useSight(row, message !== undefined && jumps.leadsTo(message.seq), () => jumps.noteSeen(message!.seq))
  const isReceiptDue = message !== undefined && groupReceipts.isAwaited(message) && isSeen(route)
  useSight(row, isReceiptDue, () => groupReceipts.see(message!))
  if (!message) return null
  const seenBefore = previous && takesRoom(previous, chat.host) ? previous : lastSeenBefore(msgID, chat)
  const isAfterSilence = !(seenBefore && message.timestamp - seenBefore.timestamp <= silence)
  return (
    <div ref={row} className={styles.row} data-lit={jumps.jumpMsgID === msgID || undefined} data-leaving={message.leaving}>
      {previous && previous.msgID === jumps.lastReadID && <p className={styles.unread}>以下为未读消息</p>}
      {isAfterSilence && takesRoom(message, chat.host) && <p className={styles.time}>{getTimeForMessage(message.timestamp)}</p>}
      <MessageBoundary message={message}>
        <MessageRow message={message} />
      </MessageBoundary>
      {message.leaving && <p className={styles.leaving}>{message.leaving === 'revoke' ? '正在撤回' : '正在删除'}</p>}
    </div>
  )
})

/** Further up than the message right before it, which takes no room. */
const lastSeenBefore = (msgID: string, { model, host }: Chat) =>
  untracked(() => {
    const { ids } = model.history
    for (let index = ids.lastIndexOf(msgID) - 1; index >= 0; index--) {
      const message = chatGlobalModel.messages.get(ids[index]!)
      if (message && takesRoom(message, host)) return message
    }
  })
