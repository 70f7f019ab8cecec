import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { getDisplayName } from '../../../core/displayName'
import { EmojiText } from '../../../emoji/EmojiText'
import type { MessageReply } from '../../../models/customData'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'
import { useChat } from '../../ChatContext'
import { Bubble } from '../Bubble'
import { quotedMessages } from './quotedMessages'
import { quoteText } from './quoteText'
import styles from './ReplyElement.module.css'

interface ReplyElementProps {
  reply: MessageReply
  isSelf: boolean
  children: ReactNode
}

/** A reply below its quote. A tap jumps to the quoted message. */
export function ReplyElement({ reply, isSelf, children }: ReplyElementProps) {
  const { model, isMerged } = useChat()
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the quote in it does the same
    // biome-ignore lint/a11y/useKeyWithClickEvents: the quote in it does the same
    <div onClick={isMerged ? undefined : () => void model.jumps.toQuoted(reply)}>
      <Bubble isSelf={isSelf}>
        <Quote reply={reply} />
        {children}
      </Bubble>
    </div>
  )
}

/**
 * Shows the sender's name from the quoted message. If that message is missing, shows the name that the reply contains, marked as
 * unconfirmed.
 */
const Quote = observer(function Quote({ reply }: { reply: MessageReply }) {
  const { MessageElement } = useChat()
  const quoted = chatGlobalModel.messages.get(reply.messageID)
  const isMissing = !quoted
  useEffect(() => {
    if (isMissing) quotedMessages.fetch(reply.messageID)
  }, [isMissing, reply.messageID])
  const text = quoteText(reply, quoted)
  return (
    <div className={styles.quote}>
      <p className={styles.sender}>{quoted ? getDisplayName(quoted) : `转述“${reply.messageSender}”`}:</p>
      {text === null ? (
        // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps taps inside from jumping to the quoted message
        // biome-ignore lint/a11y/useKeyWithClickEvents: it only keeps taps inside from jumping to the quoted message
        <div className={styles.whole} onClick={(event) => event.stopPropagation()}>
          <MessageElement message={quoted!} />
        </div>
      ) : (
        <button type="button" className={styles.text}>
          <EmojiText text={text} />
        </button>
      )}
    </div>
  )
})
