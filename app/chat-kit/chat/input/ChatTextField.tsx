import { useLayoutEffect, useRef } from 'react'
import styles from './ChatTextField.module.css'
import type { KitInputTextFieldController } from './KitInputTextFieldController'

/** The field in which a message is written. It grows with its text, up to four lines. */
export function ChatTextField({ input }: { input: KitInputTextFieldController }) {
  const field = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => input.attach(field.current!), [input])
  return (
    <div className={styles.frame}>
      {/* biome-ignore lint/a11y/useSemanticElements: a text area shows no pictures */}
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
