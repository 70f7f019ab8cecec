import { useEffect, useState } from 'react'
import { chat, type Message, MessageStatus } from '../../../platform/chat'

/** Upload progress of a message's files in percent, or null if the message is not being sent. */
export function useUploadPercent({ msgID, status }: Message): number | null {
  const isSending = status === MessageStatus.sending
  const [percent, setPercent] = useState(0)
  useEffect(() => {
    if (!isSending) return
    setPercent(0)
    return chat.onMessages({ sendProgress: (message, sent) => message.msgID === msgID && setPercent(sent) })
  }, [msgID, isSending])
  return isSending ? percent : null
}
