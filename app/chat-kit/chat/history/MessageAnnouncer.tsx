import { useEffect, useState } from 'react'
import { chat, conversationIDOf, type Message, MessageStatus } from '../../../platform/chat'
import { lastMessageText } from '../../conversations/lastMessageText'
import { getDisplayName } from '../../core/displayName'
import { isChatMessage } from '../../models/customData'
import { useChat } from '../ChatContext'
import { isMessageVisible } from '../messages/isMessageVisible'
import { sendFailureText } from '../messages/sendFailureText'
import styles from './HistoryList.module.css'

const noAnnouncement = { msgID: '', text: '' }

/**
 * Announces new messages and failures to screen readers. The list itself can't be a live region, because it adds and removes rows
 * while scrolling.
 */
export function MessageAnnouncer() {
  const { model, host } = useChat()
  const [announcement, setAnnouncement] = useState(noAnnouncement)
  useEffect(() => {
    const isIncoming = (message: Message) =>
      !message.isSelf && !message.groupTipsElem && isChatMessage(message) && isMessageVisible(message, host)
    const isInThisChat = (message: Message) => conversationIDOf(message) === model.conversationID
    const withdraw = (msgIDs: string[]) => setAnnouncement((latest) => (msgIDs.includes(latest.msgID) ? noAnnouncement : latest))
    return chat.onMessages({
      new(message) {
        if (!isInThisChat(message) || !isIncoming(message)) return
        setAnnouncement({ msgID: message.msgID, text: `${getDisplayName(message)}：${lastMessageText(message)}` })
      },
      outgoing(message, code) {
        const { msgID, status } = message
        if (status !== MessageStatus.failed) withdraw([msgID])
        else if (isInThisChat(message)) setAnnouncement({ msgID, text: sendFailureText(code) })
      },
      revoked: (msgID) => withdraw([msgID]),
      deleted: withdraw,
    })
  }, [model, host])
  return (
    <p role="status" className={styles.heard}>
      <span key={announcement.msgID}>{announcement.text}</span>
    </p>
  )
}
