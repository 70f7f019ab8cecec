import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { isWide } from '../../core/screenForm'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { useChat } from '../ChatContext'
import styles from './InputField.module.css'
import { KitTextFieldLayoutNarrow } from './KitTextFieldLayoutNarrow'
import { KitTextFieldLayoutWide } from './KitTextFieldLayoutWide'
import { offerMembers } from './mentions'
import { RepliedMessageBar } from './RepliedMessageBar'
import { speechBanIn } from './speechBan'
import { tellTyping } from './typingNotices'
import { takeBackRefused } from './writeAgain'

/** The place to write, or why the user may not. */
export const InputField = observer(function InputField() {
  const { model, host } = useChat()
  const ban = speechBanIn(model.group)
  useEffect(() => {
    const endings = [tellTyping(model), offerMembers(model), dropEmptyAnswer(model), takeBackRefused(model)]
    return () => {
      for (const end of endings) end()
    }
  }, [model])

  const ownField = host.textFieldBuilder?.()
  if (ownField) return <InPlace className={styles.own}>{ownField}</InPlace>
  return (
    <div className={styles.input}>
      {host.onEvaluate && (
        <button type="button" className={styles.evaluate} onClick={host.onEvaluate}>
          评价法务
        </button>
      )}
      {model.repliedMessage && <RepliedMessageBar quoted={model.repliedMessage} />}
      {ban ? <InPlace className={styles.ban}>{ban}</InPlace> : isWide ? <KitTextFieldLayoutWide /> : <KitTextFieldLayoutNarrow />}
    </div>
  )
})

/** An answer whose text has been deleted is given up. */
const dropEmptyAnswer = (model: KitChatSeparateViewModel) =>
  reaction(
    () => model.input.isEmpty,
    (isEmpty) => {
      if (isEmpty) model.repliedMessage = null
    },
  )

/**
 * Stands where the user would write, and leaves nothing open of what belongs to that. What they have written already can still
 * be read and copied.
 */
const InPlace = observer(function InPlace({ className, children }: { className: string | undefined; children: ReactNode }) {
  const { model } = useChat()
  useEffect(model.hideAllPanel, [])
  return (
    <>
      {!model.input.isEmpty && <p className={styles.unsent}>{model.input.text}</p>}
      <div className={className}>{children}</div>
    </>
  )
})
