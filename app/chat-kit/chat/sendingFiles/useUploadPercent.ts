import { useEffect, useState } from 'react'
import { chat, type Message, MessageStatus } from '../../../platform/chat'

/** How much of a message's files has been uploaded; null when it is not on its way. */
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
