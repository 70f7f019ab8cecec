import { type MouseEvent, useLayoutEffect, useRef } from 'react'
import styles from './ChatTextField.module.css'
import type { KitInputTextFieldController } from './KitInputTextFieldController'

interface ChatTextFieldProps {
  input: KitInputTextFieldController
  onTap?: () => void
}

/** The field in which a message is written. It grows with its text, up to four lines. */
export function ChatTextField({ input, onTap }: ChatTextFieldProps) {
  const field = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => input.attach(field.current!), [input])
  const handleTap = ({ target, currentTarget }: MouseEvent) => {
    if (target === currentTarget) input.focus()
    onTap?.()
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the tap is for the text box inside
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys are for writing
    <div className={styles.frame} onClick={handleTap}>
      {/* biome-ignore lint/a11y/useSemanticElements: a textarea can't contain pictures */}
      <div
        ref={field}
        className={styles.field}
        role="textbox"
        tabIndex={0}
        aria-multiline
        aria-label="消息"
        contentEditable
        suppressContentEditableWarning
        onFocus={() => {
          input.isFocused = true
        }}
        onBlur={() => {
          input.isFocused = false
        }}
      />
    </div>
  )
}
