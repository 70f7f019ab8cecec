import { useEffect, useState } from 'react'
import { chat, conversationIDOf, type Message, MessageStatus } from '../../../platform/chat'
import { lastMessageText } from '../../conversations/lastMessageText'
import { getDisplayName } from '../../core/displayName'
import { isSaid } from '../../models/customData'
import { useChat } from '../ChatContext'
import { failureText } from '../messages/failureTexts'
import { takesRoom } from '../messages/takesRoom'
import styles from './HistoryList.module.css'

const nothing = { msgID: '', text: '' }

/**
 * What others write, and why a message of one's own did not go out, for those who can't see it. The list can't tell it: it takes
 * rows out and puts them back.
 */
export function Heard() {
  const { model, host } = useChat()
  const [heard, setHeard] = useState(nothing)
  useEffect(() => {
    const isWritten = (message: Message) => !message.isSelf && !message.groupTipsElem && isSaid(message) && takesRoom(message, host)
    const isHere = (message: Message) => conversationIDOf(message) === model.conversationID
    const forget = (msgIDs: string[]) => setHeard((latest) => (msgIDs.includes(latest.msgID) ? nothing : latest))
    return chat.onMessages({
      new(message) {
        if (!isHere(message) || !isWritten(message)) return
        setHeard({ msgID: message.msgID, text: `${getDisplayName(message)}：${lastMessageText(message)}` })
      },
      outgoing(message, code) {
        const { msgID, status } = message
        if (status !== MessageStatus.failed) forget([msgID])
        else if (isHere(message)) setHeard({ msgID, text: failureText(code) })
      },
      revoked: (msgID) => forget([msgID]),
      deleted: forget,
    })
  }, [model, host])
  return (
    <p role="status" className={styles.heard}>
      <span key={heard.msgID}>{heard.text}</span>
    </p>
  )
}
