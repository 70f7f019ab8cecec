import { useLayoutEffect, useMemo } from 'react'
import type { KitChatSeparateViewModel } from '../models/KitChatSeparateViewModel'
import { ChatContext, type ChatHost } from './ChatContext'
import { HistoryList } from './history/HistoryList'
import { InputField } from './input/InputField'
import styles from './KitChat.module.css'
import { MessageElement } from './messages/MessageElement'

interface KitChatProps {
  /** Made by the page, which keeps it for as long as it is open. */
  model: KitChatSeparateViewModel
  host: ChatHost
}

/** A chat: its messages, and the place to write. */
export function KitChat({ model, host }: KitChatProps) {
  useLayoutEffect(() => {
    model.open()
    return model.close
  }, [model])
  const chat = useMemo(() => ({ model, host, MessageElement }), [model, host])
  return (
    <ChatContext value={chat}>
      <div className={styles.chat}>
        <HistoryList />
        <InputField />
      </div>
    </ChatContext>
  )
}
