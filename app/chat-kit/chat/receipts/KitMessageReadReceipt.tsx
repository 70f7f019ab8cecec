import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import ReadIcon from '~icons/ph/check-circle'
import type { Message } from '../../../platform/chat'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { useChat } from '../ChatContext'
import { groupReceipts } from './GroupReceipts'
import styles from './KitMessageReadReceipt.module.css'
import { showMessageReadReceipt } from './showMessageReadReceipt'

/** Shows how many members have read the user's message to a group. */
export const KitMessageReadReceipt = observer(function KitMessageReadReceipt({ message }: { message: Message }) {
  const chat = useChat()
  const { msgID, needReadReceipt } = message
  useEffect(() => {
    if (needReadReceipt) groupReceipts.loadReadCount(msgID)
  }, [msgID, needReadReceipt])
  const { readCount = 0, unreadCount = 0 } = chatGlobalModel.receipts.get(msgID) ?? {}
  const isReadByAll = readCount > 0 && unreadCount === 0
  return (
    <button
      type="button"
      className={styles.mark}
      aria-label={`${readCount}人已读`}
      disabled={readCount === 0}
      onClick={() => showMessageReadReceipt(chat, { message, readCount, unreadCount })}
    >
      {isReadByAll ? <ReadIcon className={styles.all} /> : <span className={styles.some}>{readCount || ''}</span>}
    </button>
  )
})
