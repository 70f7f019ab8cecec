import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { isWide } from '../../core/wideLayout'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { useChat } from '../ChatContext'
import { getInputBlockReason } from './getInputBlockReason'
import styles from './InputField.module.css'
import { restoreRefusedText } from './insertEarlierText'
import { KitTextFieldLayoutNarrow } from './KitTextFieldLayoutNarrow'
import { KitTextFieldLayoutWide } from './KitTextFieldLayoutWide'
import { watchForMention } from './mentions'
import { RepliedMessageBar } from './RepliedMessageBar'
import { sendTypingNotices } from './typingNotices'

/** The input of a chat, or the reason why the user may not write. */
export const InputField = observer(function InputField() {
  const { model, host } = useChat()
  const ban = getInputBlockReason(model.group)
  useEffect(() => {
    const cleanups = [sendTypingNotices(model), watchForMention(model), dropQuoteWithText(model), restoreRefusedText(model)]
    return () => {
      for (const cleanUp of cleanups) cleanUp()
    }
  }, [model])

  const customField = host.textFieldBuilder?.()
  if (customField) return <Replacement className={styles.own}>{customField}</Replacement>
  return (
    <div className={styles.input}>
      {host.onEvaluate && (
        <button type="button" className={styles.evaluate} onClick={host.onEvaluate}>
          评价法务
        </button>
      )}
      {model.repliedMessage && <RepliedMessageBar quoted={model.repliedMessage} />}
      {ban ? <Replacement className={styles.ban}>{ban}</Replacement> : isWide ? <KitTextFieldLayoutWide /> : <KitTextFieldLayoutNarrow />}
    </div>
  )
})

/** Removes the quote of a reply when the user deletes the text. */
const dropQuoteWithText = (model: KitChatSeparateViewModel) =>
  reaction(
    () => model.input.isEmpty,
    (isEmpty) => {
      if (isEmpty) model.repliedMessage = null
    },
  )

/** Replaces the input, and closes its panels. Text that was already written stays visible, so that it can be copied. */
const Replacement = observer(function Replacement({ className, children }: { className: string | undefined; children: ReactNode }) {
  const { model } = useChat()
  useEffect(model.hideAllPanel, [])
  return (
    <>
      {!model.input.isEmpty && <p className={styles.unsent}>{model.input.text}</p>}
      <div className={className}>{children}</div>
    </>
  )
})
