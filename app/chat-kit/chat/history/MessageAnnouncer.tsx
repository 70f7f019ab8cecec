import { useEffect, useState } from 'react'
import { chat, conversationIDOf, type Message, MessageStatus } from '../../../platform/chat'
import { lastMessageText } from '../../conversations/lastMessageText'
import { getDisplayName } from '../../core/displayName'
import { isChatMessage } from '../../models/customData'
import { useChat } from '../ChatContext'
import { isMessageVisible } from '../messages/isMessageVisible'
import { sendFailureText } from '../messages/sendFailureText'
import styles from './HistoryList.module.css'

const nothing = { msgID: '', text: '' }

/**
 * Announces new messages and failures to screen readers. The list itself can't be a live region, because it adds and removes rows
 * while scrolling.
 */
export function MessageAnnouncer() {
  const { model, host } = useChat()
  const [announced, setAnnounced] = useState(nothing)
  useEffect(() => {
    const isIncoming = (message: Message) =>
      !message.isSelf && !message.groupTipsElem && isChatMessage(message) && isMessageVisible(message, host)
    const isInThisChat = (message: Message) => conversationIDOf(message) === model.conversationID
    const forget = (msgIDs: string[]) => setAnnounced((latest) => (msgIDs.includes(latest.msgID) ? nothing : latest))
    return chat.onMessages({
      new(message) {
        if (!isInThisChat(message) || !isIncoming(message)) return
        setAnnounced({ msgID: message.msgID, text: `${getDisplayName(message)}：${lastMessageText(message)}` })
      },
      outgoing(message, code) {
        const { msgID, status } = message
        if (status !== MessageStatus.failed) forget([msgID])
        else if (isInThisChat(message)) setAnnounced({ msgID, text: sendFailureText(code) })
      },
      revoked: (msgID) => forget([msgID]),
      deleted: forget,
    })
  }, [model, host])
  return (
    <p role="status" className={styles.heard}>
      <span key={announced.msgID}>{announced.text}</span>
    </p>
  )
}
