import { LockableFields } from '../../core/pages/LockableFields'
import type { TextValue } from '../fields/bind'
import { FieldFrame } from '../fields/FieldFrame'
import { Input, type InputProps } from '../fields/Input'
import type { ClosingMode } from '../overlays/Overlay'
import { DialogButtons } from './DialogButtons'
import { showDialog } from './showDialog'
import styles from './showInputDialog.module.css'

interface InputDialogOptions extends Omit<InputProps, 'value' | 'onChange' | 'title'> {
  title?: string
  /** Shown below the field. */
  note?: string
  cancelText: string
  sureText: string
  /** Text of the confirm button while there is nothing to confirm yet. The button is disabled as long as this returns a text. */
  waitingText?: () => string | undefined
  /** Highlights the cancel button, and ignores taps until the user can have read the dialog. */
  isDangerous?: boolean
  /** A light grey field instead of an underlined one. */
  isBoxed?: boolean
  closing?: ClosingMode
  /** Called by the confirm button. The dialog stays open unless this resolves to true, so that a failure keeps the text. */
  onSure: () => unknown
}

/** Asks for one line of text. `text` belongs to the caller, so it outlives the dialog. Resolves to whether the user confirmed. */
export async function showInputDialog(text: TextValue, options: InputDialogOptions): Promise<boolean> {
  const { title, note, cancelText, sureText, waitingText, isDangerous, isBoxed, closing = 'free', onSure, ...inputProps } = options
  const { closed } = showDialog<boolean>(
    (close) => {
      const cancelButton = { text: cancelText, onTap: () => close(false) }
      const disabledText = waitingText?.()
      const sureButton = {
        text: disabledText ?? sureText,
        disabled: Boolean(disabledText),
        onTap: async () => (await onSure()) === true && close(true),
      }
      const [firstButton, suggestedButton] = isDangerous ? [sureButton, cancelButton] : [cancelButton, sureButton]
      return (
        <>
          <LockableFields className={styles.body}>
            {title && <h2 className={styles.title}>{title}</h2>}
            <FieldFrame className={isBoxed ? styles.box : styles.line}>
              <Input {...text} {...inputProps} autoFocus />
            </FieldFrame>
            {note && <p className={styles.note}>{note}</p>}
          </LockableFields>
          <DialogButtons round buttons={[firstButton, { ...suggestedButton, primary: true }]} />
        </>
      )
    },
    { closing, label: title ?? inputProps.hintText, isDangerous },
  )
  return (await closed) === true
}
